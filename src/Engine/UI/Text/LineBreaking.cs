using System.Text;

namespace Ironvale.Engine;

/// <summary>
/// Line breaking rules. Scripts without spaces break between any two characters, except before closing punctuation, within a loanword in
/// katakana and between a number and its unit; spaces used as thousands separators don't break.
/// </summary>
internal static class LineBreaking
{
    private const string NEVER_FIRST = "、。，．・：；？！）」』】〕》〉ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.:;?!)]}%…”’";
    private const string NEVER_LAST = "（「『【〔《〈([{“‘";

    public static LineBreak After(Rune before, Rune letter, Rune next)
    {
        if (letter.Value == '\n')
            return LineBreak.End;
        if (letter.Value == ' ' && Rune.IsDigit(before) && Rune.IsDigit(next))
            return LineBreak.Closed;
        if (letter.Value is ' ' or '\t' or 0x3000)
            return LineBreak.Blank;
        if (letter.Value is '-' or 0x200B)
            return LineBreak.Open;
        bool isOpen = (HasNoBlanks(letter) || HasNoBlanks(next)) && next.Value != ' ' && !Contains(NEVER_FIRST, next) && !Contains(NEVER_LAST, letter)
            && !(IsKatakana(letter) && IsKatakana(next)) && !Rune.IsDigit(letter);
        return isOpen ? LineBreak.Open : LineBreak.Closed;
    }

    /// <summary>Chinese and Japanese characters. Korean separates words with spaces and keeps them whole.</summary>
    private static bool HasNoBlanks(Rune letter) => letter.Value is >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00
        or >= 0xFF00 and < 0xFFF0 or >= 0x20000 and < 0x30000;

    private static bool IsKatakana(Rune letter) => letter.Value is >= 0x30A1 and <= 0x30FA or 0x30FC;

    private static bool Contains(string signs, Rune letter) => letter.IsBmp && signs.Contains((char)letter.Value);
}
