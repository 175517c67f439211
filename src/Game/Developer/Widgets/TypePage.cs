/*
 * Lays out type samples by hand on the left and by a column on the right. The left side stacks one
 * line for each text style, a line with markup and a block of buttons that carry the same phrase
 * in six languages. The right side is a panel whose height follows the wrapped paragraphs in it.
 * The arrays supply the languages, so another entry adds a button or a paragraph without further
 * changes.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Fonts in all sizes and scripts, and how labels fit into narrow spaces.</summary>
internal sealed class TypePage : IWidgetPage
{
    private static readonly string[] s_Finish =
        ["Finish now", "Sofort fertigstellen", "Terminer immédiatement", "今すぐ完了", "지금 완료하기", "立即完成"];

    private static readonly string[] s_Bodies =
    [
        "Dry boots, spell charges, new land. Every ton of metal counts twice when it rains.",
        "Trockene Stiefel, Zauberladungen, neues Land. Jede Tonne Metall zählt doppelt, wenn es regnet – außer für Größenwahnsinnige.",
        "乾いた靴、呪文のチャージ、新しい土地。雨が降れば、鉄は二倍の価値になる。",
        "마른 장화, 주문 충전, 새로운 땅. 비가 오면 금속의 가치는 두 배가 된다.",
        "干燥的靴子、法术充能、新的土地。下雨时，每一吨金属都加倍值钱。",
    ];

    public string Title => "Type";

    public void Fill(RectTransform page)
    {
        // Offsets down to the rich line are the heights so far plus 4 for each gap: this line is
        // 72 high, so the next starts at -76, and that one's 44 lead to -124.
        Text victory = Kit.Write(Kit.Place(page, "Display", Align.UpperLeft, 0, 0, 500, 72), "Victory", "Display", 60);
        victory.Object.Add<TextOutline>().Width = 5;
        Kit.Write(Kit.Place(page, "Title", Align.UpperLeft, 0, -76, 500, 44), "Raid points", "Title", 36);
        Kit.Write(Kit.Place(page, "Heading", Align.UpperLeft, 0, -124, 500, 32), "Scrap press", "Heading", 24);
        Kit.Write(Kit.Place(page, "Number", Align.UpperLeft, 0, -160, 500, 40), "126 400", "Number", 32);
        Text rich = Kit.Write(Kit.Place(page, "Rich", Align.UpperLeft, 0, -204, 420, 28),
            "Needs <color=#FF9A8C><b>HQ 6</b></color> and <size=20>large</size> <i>patience</i>", "Body", 16);
        // Kit.Write doesn't set this, and the tags in the value count as formatting only with it.
        rich.Rich = true;
        for (int i = 0; i < s_Finish.Length; i++)
        {
            // Two buttons a row, with integer division giving the row: button 5 stands at x 220
            // and y -246 - 2 * 66 = -378.
            RectTransform button = Kit.Place(page, "Finish" + i, Align.UpperLeft, i % 2 * 220, -246 - i / 2 * 66, 206, 54);
            Kit.Label(button, s_Finish[i], Color.Parse("082033"), 20);
            Kit.MakeButton(button, "Premium");
        }

        // The height of 0 is only a start; FitContent sizes the panel to its paragraphs.
        RectTransform panel = Kit.Place(page, "Bodies", Align.UpperLeft, 470, 0, 560, 0);
        Kit.Show(panel, "PanelQuiet");
        var column = panel.Object.Add<Column>();
        column.Padding = new Vector4(20, 24, 20, 18);
        column.Spacing = 12;
        panel.Object.Add<FitContent>();
        foreach (string body in s_Bodies)
            Kit.Write(Kit.Place(panel, "Body", Align.UpperLeft, 0, 0, 520, 40), body, "Body", 16).Wrap = true;
    }
}
