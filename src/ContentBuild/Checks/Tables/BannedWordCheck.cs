using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Banned words are written in the form in which they are matched.</summary>
internal sealed class BannedWordCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design) =>
        from word in design.Rows.Of<BannedWord>()
        where word.ID.Length < BannedWordsDB.NAME_LENGTH_MIN || word.ID != word.ID.ToLowerInvariant().Trim()
        select new Problem(BannedWord.JSON_NAME, word.ID, "ID", "must have three letters or more, in lower case");
}
