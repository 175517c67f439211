/*
 * Validates the names, levels and name ids of all cards in four sheets. Check groups the rows of
 * each sheet by card name and lets FindErrors test one card at a time. The dictionaries owners and
 * ids are shared by all these calls, which is how clashes between sheets are found. Once they are
 * filled, the cards with fixed names are looked up in owners.
 */
using System.Text.RegularExpressions;
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Card names are well formed and unique, their levels are consecutive, and their ids don't collide.</summary>
internal sealed partial class CardNameCheck : ITableCheck
{
    private static readonly string[] s_Sheets = ["UnitData", "BuildingData", "SpellData", "AbilityData"];

    /// <summary>Cards that the code refers to by name.</summary>
    private static readonly string[] s_Fixed =
        ["Hero_Grannik", "Hero_Vessaline", SpellData.FLARE, "BDef_MGTurret", "BBuild_Radar", "SBuild_Radar", "SBuild_OilProd", "Troop_SkarnTrooper"];

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        var owners = new Dictionary<string, string>();
        var ids = new Dictionary<int, string>();
        foreach (string sheet in s_Sheets)
        {
            foreach (var levels in design.Rows[sheet].Cast<CardData>().GroupBy(card => card.m_Name))
            {
                foreach (string error in FindErrors(sheet, levels, owners, ids))
                    yield return new Problem(sheet, levels.Key, "FullName", error);
            }
        }

        // Must follow the loop above: FindErrors adds a name to owners only while its results are
        // being enumerated.
        foreach (string name in s_Fixed.Where(name => !owners.ContainsKey(name)))
            yield return new Problem("cards", name, "FullName", "the game needs this card");
    }

    private static IEnumerable<string> FindErrors(
        string sheet, IGrouping<string, CardData> levels, Dictionary<string, string> owners, Dictionary<int, string> ids)
    {
        string name = levels.Key;
        if (!LegalName().IsMatch(name))
            yield return "names have letters, digits and _, and don't end with a digit";
        // A name is one group within its sheet, so a failed TryAdd means that an earlier sheet has
        // it.
        if (!owners.TryAdd(name, sheet))
            yield return $"{owners[name]} has a card of this name too";
        int expected = 1;
        foreach (CardData card in levels)
        {
            // The rows must be in order, starting at 1. For levels 1, 2, 4 the third row is
            // compared with 3; the counter is then already 4, hence the - 1 in the message.
            if (card.m_Level != expected++)
                yield return $"found level {card.m_Level} where {expected - 1} was expected";
        }

        foreach (string known in levels.Select(card => card.m_FullName).Prepend(name))
        {
            int id = NameId.Of(known);
            // The ids 0 and -1 are refused outright and not stored. Any other id may come up again
            // for the same text, but not for a different one.
            if (id is 0 or -1 || !ids.TryAdd(id, known) && ids[id] != known)
                yield return $"{known} has the name id {id} of {ids.GetValueOrDefault(id, "no name")}";
        }
    }

    [GeneratedRegex("^[A-Za-z0-9_]*[A-Za-z_]$")]
    private static partial Regex LegalName();
}
