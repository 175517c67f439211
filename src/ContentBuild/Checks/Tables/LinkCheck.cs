/*
 * Runs three independent passes and joins their problems: links by string key, links to cards by
 * id or name, and prerequisites among tasks. The first two are driven by attributes on the row
 * fields, which Cell.Marked finds together with the cell values, so a new column is covered once
 * it carries the mark. The third compares ids within one sheet and needs no mark.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Everything that a row refers to exists, in the form its column requires.</summary>
internal sealed class LinkCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design) => CheckRows(design).Concat(CheckCards(design)).Concat(CheckTasks(design));

    private static IEnumerable<Problem> CheckRows(DesignSheets design)
    {
        // Key sets are built on first use and kept per row type, so a sheet that many columns
        // refer to is read once per run.
        var keys = new Dictionary<Type, HashSet<string>>();
        foreach ((Cell cell, LinkAttribute mark) in Cell.Marked<LinkAttribute>(design))
        {
            // The mark is tested for ILinksTo because that interface supplies the target row type
            // and whether the link is required.
            if (mark is not ILinksTo link)
                continue;
            if (!keys.TryGetValue(link.Row, out HashSet<string>? known))
                keys.Add(link.Row, known = [.. KeysOf(design, link.Row)]);
            // A filled cell must match a known key, while an empty one is a problem just when the
            // link is required.
            if (cell.Text.Length > 0 ? !known.Contains(cell.Text) : link.Required)
                yield return cell.Report($"there is no {link.Row.Name} \"{cell.Text}\"");
        }
    }

    /// <summary>The strings by which other sheets refer to a row: its key, or that of its group.</summary>
    private static IEnumerable<string> KeysOf(DesignSheets design, Type row) =>
        from sheet in Sheets.NamesOf(row)
        from object item in design.Rows[sheet]
        select item switch
        {
            DropData drop => drop.CoreID,
            BuyoutDropData drop => drop.CoreID,
            DialogueData line => line.m_DialogueCoreID,
            IDataDictItem<string> keyed => keyed.GetID(),
            _ => Cell.KeyOf(item),
        };

    /// <summary>A task's prerequisite is in the same sheet; with an unknown one it would never appear.</summary>
    private static IEnumerable<Problem> CheckTasks(DesignSheets design) =>
        from sheet in Sheets.All
        where sheet.Row.IsSubclassOf(typeof(AchievableData))
        let tasks = design.Rows[sheet.Name].Cast<AchievableData>()
        let ids = tasks.Select(task => task.ID).ToHashSet()
        from task in tasks
        where task.RequiredID.Length > 0 && !ids.Contains(task.RequiredID)
        select new Problem(sheet.Name, task.ID, "RequiredID", $"there is no \"{task.RequiredID}\"");

    private static IEnumerable<Problem> CheckCards(DesignSheets design)
    {
        foreach ((Cell cell, CardLinkAttribute link) in Cell.Marked<CardLinkAttribute>(design))
        {
            // Brings the column forms down to a list of ids. A name in Core form is resolved at
            // level 1, other names go through NameId. An empty or unset cell gives id 0 if the
            // link is required, so that it reaches the lookup below, and otherwise gives nothing
            // to check.
            IEnumerable<int> ids = cell.Value switch
            {
                int id => [id],
                int[] slots => slots,
                string { Length: > 0 } name => [link.Form == CardForm.Core ? CardNames.NameLevelToID(name, 1) : NameId.Of(name)],
                _ => link.Required ? [0] : [],
            };
            foreach (int id in ids)
            {
                // An id equal to link.None means an empty slot and is skipped, unless the link is
                // required; then it is looked up like any other id.
                if ((id != link.None || link.Required) && !Exists(design.Tables, link.Kinds, id))
                    yield return cell.Report($"{(cell.Text.Length > 0 ? cell.Text : id)} is no {link.Kinds}");
            }
        }
    }

    /// <summary>
    /// The kinds are flags, so a column marked Soldier and Building accepts an id found in either
    /// table.
    /// </summary>
    private static bool Exists(DesignTables tables, CardKinds kinds, int id) =>
        kinds.HasFlag(CardKinds.Soldier) && tables.Soldiers.Contains(id)
        || kinds.HasFlag(CardKinds.Building) && tables.Buildings.Contains(id)
        || kinds.HasFlag(CardKinds.Spell) && tables.Spells.Contains(id)
        || kinds.HasFlag(CardKinds.Ability) && tables.Abilities.Contains(id);
}
