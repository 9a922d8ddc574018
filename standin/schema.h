#pragma once

namespace standin {

/// Times are seconds since 1970; flags 0 or 1.
inline constexpr char schema[] = R"(
create table people (
  id integer primary key, account text unique, email text, phone text, secret text not null default '',
  name text not null, pinyin text not null default '', about text not null default '',
  gender text not null default 'F', birthday text not null default '', relationship text not null default '',
  country text not null default '', province text not null default '', city text not null default '',
  lat real not null default 0, lon real not null default 0,
  avatar text not null default '', background text not null default '',
  vip integer not null default 0, star integer not null default 0, organization integer not null default 0,
  verified text not null default '',
  complete integer not null default 1, has_interests integer not null default 1,
  joined integer not null, seen integer not null);
create table facts (name text primary key, value text);
create table settings (person integer references people, name text, value text, primary key (person, name));
create table sessions (sid text primary key, person integer references people);
create table outside (service text, account text, secret text not null, token text not null,
  person integer references people, linked integer not null default 0, primary key (service, account));
create index outside_of on outside (person);
create table follows (who integer references people, whom integer references people, at integer,
  primary key (who, whom));
create index followers on follows (whom);
create table blocks (who integer references people, whom integer references people, primary key (who, whom));
create table visits (host integer references people, guest integer references people, at integer,
  primary key (host, guest));

create table posts (
  id integer primary key autoincrement, person integer not null references people, caption text not null default '',
  picture text not null, video text not null default '', video_length integer not null default 0,
  audio text not null default '', audio_length integer not null default 0,
  lat real not null default 0, lon real not null default 0, place text not null default '',
  effect text not null default '', platform text not null default '',
  plays integer not null default 0, forwards integer not null default 0, at integer not null);
create index posts_of on posts (person, id);
create table tags (post integer references posts on delete cascade, tag text, primary key (post, tag));
create index tagged on tags (tag, post);
create table likes (post integer references posts on delete cascade, person integer references people, at integer,
  primary key (post, person));
create index liked on likes (person, at);
create table favorites (post integer references posts on delete cascade, person integer references people,
  at integer, primary key (post, person));
create table played (post integer references posts on delete cascade, person integer references people,
  primary key (post, person));
create table comments (
  id integer primary key autoincrement, post integer not null references posts on delete cascade,
  person integer not null references people, content text not null default '',
  audio text not null default '', audio_length integer not null default 0, plays integer not null default 0,
  answers integer references comments on delete set null, at integer not null);
create index comments_of on comments (post, id);
create table outside_comments (
  id integer primary key autoincrement, post integer not null references posts on delete cascade, service text,
  name text, content text, at integer not null);

create table messages (
  id integer primary key autoincrement, sender integer not null references people,
  receiver integer not null references people, content text not null default '',
  audio text not null default '', audio_length integer not null default 0, at integer not null,
  is_read integer not null default 0, sender_kept integer not null default 1, receiver_kept integer not null default 1);
create index sent on messages (sender, receiver);
create index received on messages (receiver, sender);
create table reminders (
  id integer primary key autoincrement, person integer not null references people, kind integer not null,
  actor integer not null references people, post integer references posts on delete cascade,
  comment integer references comments on delete cascade, content text not null default '', at integer not null,
  is_read integer not null default 0);
create index reminders_of on reminders (person, kind, id);

create table places (id integer primary key, name text not null, city text not null, lat real, lon real);
create table own_tags (person integer references people, kind text, tag text, primary key (person, kind, tag));
create table tiles (person integer references people, position integer, type text, value text,
  primary key (person, position));
create table own_filters (person integer references people, filter text, primary key (person, filter));
create table own_interests (person integer references people, interest text, primary key (person, interest));
create table codes (phone text primary key, code text);
create table reports (id integer primary key autoincrement, person integer, kind text, content text, at integer);
)";

}  // namespace standin
