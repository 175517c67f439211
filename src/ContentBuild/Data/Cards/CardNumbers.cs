/*
 * Turns the rows of the "numbers" table into the cells and stat lines of one card at one level.
 * The constructor groups the rows by owner, and Fill goes through those of one owner: a row
 * becomes a name with its level, a plain word, or a number that ReadValue reads and Grow raises to
 * the level. Fill also notes each owner it is asked for, so ReportUnused is meaningful only after
 * all cards have been made.
 */
using System.Globalization;

namespace Ironvale.ContentBuild.Data;

/// <summary>The numbers of abilities and spells, and how each grows from level to level.</summary>
internal sealed class CardNumbers
{
    private const double TIME = 1.02;
    private const double GUN = 1.08;

    private readonly ILookup<string, DesignRow> m_Rows;
    private readonly HashSet<string> m_Used = [];

    public CardNumbers(DesignFolder design)
    {
        List<DesignRow> rows = design["numbers"];
        foreach (DesignRow row in rows)
            row.Require("Owner", "Value");
        // Rows without a value have just been reported. They are left out because Fill looks at
        // the first character of the value, which an empty cell doesn't have.
        m_Rows = rows.Where(row => row.Has("Value")).ToLookup(row => row["Owner"]);
    }

    public bool Has(string owner) => m_Rows.Contains(owner);

    /// <summary>Reports the numbers that no card has taken.</summary>
    public void ReportUnused()
    {
        foreach (IGrouping<string, DesignRow> rows in m_Rows.Where(rows => !m_Used.Contains(rows.Key)))
            rows.First().Report("Owner", $"there is no ability or spell {rows.Key}; the row of its card is missing, or a name is misspelt");
    }

    /// <summary>A hero's damage multiplier at a level; the hero's spells scale by the same factor.</summary>
    public static double GetHeroMultiplier(int level) => Growth.Round(Growth.Steady(CardGrowth.DAMAGE, level), 3);

    public void Fill(CardRow card, string owner, CardLevel at)
    {
        m_Used.Add(owner);
        // An unknown owner yields an empty sequence, so a card without numbers just gets no cells.
        foreach (DesignRow row in m_Rows[owner])
        {
            // This must come before the test for a letter: the value is a name here too, and would
            // otherwise be written without its level.
            if (row["Growth"] == "level")
                card.Set(row["Column"], CardNames.FullName(row["Value"], at.Strength));
            else if (char.IsLetter(row["Value"][0]))
                card.Set(row["Column"], row["Value"]);
            else
                FillNumber(card, row, at);
        }
    }

    private static void FillNumber(CardRow card, DesignRow row, CardLevel at)
    {
        double first = ReadValue(row, at);
        double value = Grow(row, first, at);
        if (row.Has("Column"))
            card.Set(row["Column"], value);
        // With "hero" growth the cell keeps the starting value, and only the figure on the card is
        // multiplied for the hero's level.
        if (row.Has("Show"))
            card.Show(row.Choice<SpellStat>("Show"), row["Growth"] == "hero" ? first * GetHeroMultiplier(at.Level) : value, row["Format"]);
    }

    private static double ReadValue(DesignRow row, CardLevel at)
    {
        string text = row["Value"];
        // A percentage is a share of the health at this level: "15%" of 2000 health gives 300.
        return text.EndsWith('%')
            ? Growth.Round(at.Health * double.Parse(text.AsSpan(0, text.Length - 1), CultureInfo.InvariantCulture) / 100)
            : row.Number("Value");
    }

    private static double Grow(DesignRow row, double first, CardLevel at)
    {
        string growth = row["Growth"];
        // The curves health, damage, gun and time follow at.Strength; multiplier and the two forms
        // below the switch follow at.Level.
        switch (growth)
        {
            case "" or "hero":
                return first;
            case "health":
                return Growth.Round(first * Growth.Steady(CardGrowth.HEALTH, at.Strength));
            case "damage":
                return Growth.Round(first * Growth.Steady(CardGrowth.DAMAGE, at.Strength), 1);
            case "gun":
                return Growth.Round(first * Growth.Steady(GUN, at.Strength), 1);
            case "time":
                return Growth.Round(first * Growth.Steady(TIME, at.Strength), 2);
            case "multiplier":
                return Growth.Round(first * GetHeroMultiplier(at.Level), 3);
        }

        // A signed number is a fixed step per level: 10 with "+5" is 10 at level 1 and 10 + 5 * 3
        // = 25 at level 4.
        if (growth[0] == '+' && double.TryParse(growth, NumberStyles.Float, CultureInfo.InvariantCulture, out double step))
            return first + step * (at.Level - 1);
        // Adds one for each listed level that is reached: 3 with "steps 5 10" is 4 at level 7 and
        // 5 from level 10.
        if (growth.StartsWith("steps ", StringComparison.Ordinal))
            return first + row.Words("Growth").Skip(1).Count(level => int.Parse(level, CultureInfo.InvariantCulture) <= at.Level);

        // The value stays ungrown, so the build can go on and collect further problems.
        row.Report("Growth", $"\"{growth}\" is not a known growth curve");
        return first;
    }
}
