#include "gallery/page.h"
#include "kit/label.h"

namespace gallery {

Page textPage() {
  return {
      "Text",
      "Sizes, wrapping, colour emoji",
      [](QRectF frame) -> std::shared_ptr<kit::View> {
        Cards cards(frame);
        auto& sizes = cards.add("Sizes", 118);
        sizes.add<kit::Label>(QRectF(15, 12, 290, 24), "Title 17 · 标题", kit::font(17, true));
        sizes.add<kit::Label>(QRectF(15, 40, 290, 20), "Text 14 · 正文 😀👍🏽❤️", kit::font(14));
        sizes.add<kit::Label>(QRectF(15, 64, 290, 18), "Facts 12 · 三分钟前", kit::font(12),
                              kit::look::secondText);
        sizes.add<kit::Label>(QRectF(15, 86, 290, 16), "Badges 10", kit::font(10), kit::look::hint);

        const QString poem =
            "山中何事？松花酿酒，春水煎茶。 The hills are quiet; the kettle sings 🍵 and nobody hurries.";
        auto& wrapping = cards.add("As many lines as it takes, and two with an end", 134);
        auto all = wrapping.add<kit::Label>(QRectF(15, 10, 290, 62), poem);
        all->setLines(0);
        auto two = wrapping.add<kit::Label>(QRectF(15, 80, 290, 44), poem + poem);
        two->setLines(2);

        auto& sides = cards.add("Left, centre, right, with a shadow", 116);
        const Qt::Alignment alignments[] = {Qt::AlignLeft, Qt::AlignHCenter, Qt::AlignRight};
        for (int at = 0; at < 3; ++at)
          sides.add<kit::Label>(QRectF(15, 10 + at * 22, 290, 20), "Evening light")->setAlignment(alignments[at]);
        auto over = sides.add<kit::View>(QRectF(15, 78, 290, 30));
        over->setBackground(photograph(0, {290, 30}));
        auto shadow = over->add<kit::Label>(QRectF(10, 0, 270, 30), "White over a photograph", kit::font(14, true),
                                            Qt::white);
        shadow->setTextShadow(kit::rgb(0, 0.6), {0, 1}, 2);
        return cards.view;
      },
      {}};
}

}  // namespace gallery
