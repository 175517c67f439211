/*
 * Builds the design sheets once for the class, then for each test starts a headless host and hands
 * it their rows and texts. One test walks the chapters through ReadAll and TextsOf and collects
 * texts that IsKey takes for unresolved, along with logged warnings. The other compares two
 * figures of one unit with fixed values.
 */
using System.Text.Json;
using Ironvale.ContentBuild.Data;
using Ironvale.ContentBuild.Texts;
using Ironvale.Engine;
using Ironvale.Game;
using Ironvale.Game.Developer;
using Ironvale.Rules;
using Xunit;

namespace Ironvale.ContentBuild.Tests;

/// <summary>Opens every design row in the developer browser, in every language.</summary>
[Collection(nameof(Host))]
public sealed class ReadingRoomTests : IDisposable
{
    private static readonly DesignSheets s_Design = DesignSheets.Build(Path.Combine(DesignSheetsTests.FindContent(), "data"));

    private static readonly Chapter[] s_Chapters =
        [new UnitChapter(), new BuildingChapter(), new SpellChapter(), new AbilityChapter(), new CrateChapter(), new EventChapter()];

    public ReadingRoomTests()
    {
        Host.Start(new HostOptions { Headless = true });
        DBManager.Source = s_Design.Rows;
        Dictionary<string, IReadOnlyDictionary<string, string>> texts =
            Languages.Codes.Where(code => s_Design.Texts[code].Count > 0).ToDictionary(code => code, code => s_Design.Texts[code]);
        LocUtil.UpdateSources(new LanguageSource(JsonSerializer.SerializeToUtf8Bytes(texts)));
    }

    public void Dispose() => Host.Dispose();

    [Fact]
    public void No_row_shows_a_key_in_any_language()
    {
        List<string> errors = [];
        // Catches trouble that is logged while a row is read and might not show in its text.
        Log.Line += (text, _, kind) =>
        {
            if (kind >= LogKind.Warning)
                errors.Add(text);
        };
        foreach (string language in LocUtil.GetLanguageCodes())
        {
            // ReadAll is lazy and localizes while it is drained, so the language must be set
            // first; AddRange drains it before the next language is chosen.
            LocUtil.SetLanguage(language);
            foreach (Chapter chapter in s_Chapters)
                errors.AddRange(ReadAll(chapter).Where(IsKey).Select(text => $"{language}: {text}"));
        }

        Assert.Empty(errors.Distinct());
    }

    [Fact]
    public void Figures_are_those_of_the_battle()
    {
        Entry trundle = s_Chapters[0].Find(Faction.Brask).Single(entry => entry.ID == "Veh_Trundle");
        IReadOnlyList<Figure> figures = s_Chapters[0].Read(trundle, step: 3, rank: 3).Groups[0].Figures;
        Assert.Equal(["1 559", "530"], figures.Take(2).Select(figure => figure.Value));
    }

    private static IEnumerable<string> ReadAll(Chapter chapter)
    {
        yield return LocUtil.Localize(chapter.Title);
        yield return LocUtil.Localize(chapter.StepName);
        foreach (Faction side in new[] { Faction.Brask, Faction.Skarn })
        {
            foreach (Entry entry in chapter.Find(side))
            {
                yield return entry.Name;
                // Steps count from FirstStep: with a first step of 1 and three steps, the last is
                // 3.
                int last = chapter.FirstStep + chapter.CountSteps(entry) - 1;
                // Only the two extremes are read: the first step at rank 0 and the last at the
                // highest rank.
                foreach ((int step, int rank) in new[] { (chapter.FirstStep, 0), (last, chapter.HighestRank) })
                {
                    FactSheet sheet = chapter.Read(entry, step, rank);
                    foreach (string text in TextsOf(sheet))
                        yield return text;
                }
            }
        }
    }

    private static IEnumerable<string> TextsOf(FactSheet sheet) =>
        sheet.Groups.SelectMany(group => group.Figures.SelectMany(figure => new[] { figure.Name, figure.Value, figure.Note }).Prepend(group.Title))
            .Append(sheet.Kind).Append(sheet.Text);

    /// <summary>
    /// "Text_" does not match "TXT_" even when case is ignored, hence the second check. "{0}" is a
    /// placeholder that no value was put into.
    /// </summary>
    private static bool IsKey(string text) => text.Contains("Text_", StringComparison.OrdinalIgnoreCase)
        || text.Contains("TXT_", StringComparison.Ordinal) || text.Contains("{0}", StringComparison.Ordinal);
}
