/*
 * Checks shown texts in each language by tracing them back to the keys they may have come from.
 * FindCut collects the origins while the current language is still set, then switches through the
 * languages, has each place show its longest text, runs the layout and asks which texts are
 * clipped. At the end it restores language, values and layout. Texts with no known origin are left
 * out. The key columns read from the sheets are static and kept until DBManager.Source changes.
 */
using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Ironvale.Game.Developer;

/// <summary>Finds places that are too small for their text in another language, or for that of another row of the same table.</summary>
public sealed class TextAudit
{
    /// <summary>A format with fewer letters, such as "{0}/{1}", would match texts of any origin.</summary>
    private const int LETTERS = 3;

    private static ISheetSource? s_Source;
    private static List<HashSet<string>> s_Columns = [];

    private readonly ILookup<string, string> m_Keys;
    private readonly List<(Regex Pattern, string Key)> m_Formats = [];

    private TextAudit()
    {
        if (s_Source != DBManager.Source)
        {
            s_Source = DBManager.Source;
            s_Columns = s_Source == null ? [] : [.. Sheets.All.SelectMany(static sheet => ReadColumns(sheet.Name, sheet.Row))];
        }

        // Leads from shown text back to its keys, so it holds only for the language set at this
        // moment. Case is ignored because a text may be shown in capitals.
        m_Keys = LocUtil.GetKeys().ToLookup(LocUtil.Localize, StringComparer.OrdinalIgnoreCase);
        foreach (IGrouping<string, string> text in m_Keys.Where(static text => text.Key.Contains("{0}")))
        {
            // "Level {0}" becomes a pattern that matches "Level 7" and captures "7". Regex.Escape
            // puts a backslash before the opening brace but not the closing one, hence the form
            // searched for.
            string pattern = Regex.Replace(Regex.Escape(text.Key), @"\\\{\d}", "(.+)");
            if (text.Key.Count(char.IsLetter) >= LETTERS)
                m_Formats.Add((new Regex($"^{pattern}$", RegexOptions.IgnoreCase), text.First()));
        }
    }

    public static List<string> FindCut(IEnumerable<Text> texts)
    {
        string language = LocUtil.GetCurrentLanguageCode();
        var audit = new TextAudit();
        List<TextPlace> places =
        [
            .. from text in texts
            where text.IsRunning && text.Value.Length > 0
            let origins = audit.FindOrigins(text).ToList()
            where origins.Count > 0
            select new TextPlace(text, text.Value, origins),
        ];
        List<string> faults = [];
        foreach (string other in LocUtil.GetLanguageCodes())
        {
            LocUtil.SetLanguage(other);
            places.ForEach(static place => place.ShowLongest());
            LayoutPass.Run();
            faults.AddRange(places.Select(static place => place.Text).Where(static text => text.IsClipped())
                .Select(text => $"{text.Object.Path} has no room for \"{text.Value}\" ({other})"));
        }

        LocUtil.SetLanguage(language);
        places.ForEach(static place => place.Text.Value = place.Value);
        LayoutPass.Run();
        return faults;
    }

    /// <summary>The text keys in each column of a sheet. Each page of the store has cards of its own size.</summary>
    private static IEnumerable<HashSet<string>> ReadColumns(string sheet, Type row)
    {
        FieldInfo[] fields = [.. row.GetFields().Where(static field => field.IsDefined(typeof(TextKeyAttribute)))];
        if (fields.Length == 0 || s_Source!.Read(sheet) is not { } bytes)
            return [];
        object[] rows = [.. ((IEnumerable)Nrbf.Read(typeof(List<>).MakeGenericType(row), bytes)).Cast<object>()];
        // Makes one set for each pair of text field and store category; rows that aren't StoreData
        // have a null category and so form a single group.
        return
            from field in fields
            from part in rows.GroupBy(static row => (row as StoreData)?.m_Category, row => (string)field.GetValue(row)!)
            select part.Where(static key => key.Length > 0).ToHashSet();
    }

    /// <summary>Everything that the text may have been made from.</summary>
    private IEnumerable<TextOrigin> FindOrigins(Text text)
    {
        if (text.Get<LocalizeText>() is { IsRunning: true, Key.Length: > 0 } label)
            return [new TextOrigin([label.Key], [], false)];
        if (text.Object.GetAbove<ChatEntry>()?.Quotes(text) == true)
            return [];
        IEnumerable<string> keys = m_Keys[text.Value];
        string[] arguments = [];
        // Formats are tried only when no key gives the exact text. Without a match, Find returns a
        // default tuple, whose null Key fails the pattern.
        if (!keys.Any() && m_Formats.Find(format => format.Pattern.IsMatch(text.Value)) is { Key: { } key } found)
        {
            keys = [key];
            arguments = [.. found.Pattern.Match(text.Value).Groups.Values.Skip(1).Select(static group => group.Value)];
        }

        // A text without letters, such as "12/20", has no capitals and so doesn't count as upper
        // case.
        bool isUpper = text.Value.Any(char.IsUpper) && !text.Value.Any(char.IsLower);
        return keys.SelectMany(ColumnsOf).Select(column => new TextOrigin(column, arguments, isUpper));
    }

    /// <summary>
    /// A key found in no column stands alone, and one found in two columns gives two origins.
    /// </summary>
    private static IEnumerable<HashSet<string>> ColumnsOf(string key) => s_Columns.Where(column => column.Contains(key)).DefaultIfEmpty([key]);
}
