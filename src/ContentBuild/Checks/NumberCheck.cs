using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every number of an ability or spell is read by a part of its unit or spell. The game silently ignores all others.</summary>
internal sealed class NumberCheck : IContentCheck
{
    private const string TABLE = "numbers";

    /// <summary>Comes from another table, for every weapon; beams don't read it.</summary>
    private const string BEAT = "Cooldown";

    public IEnumerable<Problem> Check(ContentSet content) => [.. CheckSpells(content), .. CheckAbilities(content).Distinct()];

    private static IEnumerable<Problem> CheckSpells(ContentSet content) =>
        from spell in content.Tables.Spells.GetValues()
        where spell.m_Level == 1
        let template = content.Find<Template>(spell.m_Name)
        where template != null
        from problem in FindUnread(spell, content.Tables.SpellTunables, BehaviourLinks.TunedIn(template.Root))
        select problem;

    private static IEnumerable<Problem> CheckAbilities(ContentSet content)
    {
        List<int> ids = [];
        foreach (BattleUnit unit in BattleUnit.All(content).DistinctBy(unit => unit.Card.m_Name))
        {
            object[] parts = [.. BehaviourLinks.TunedIn(unit.Root), .. unit.Behaviours.SelectMany(BehaviourLinks.Tuned)];
            content.Tables.GetAbilities(unit.Card, RankupData.MAX_RANK, ids);
            foreach (Problem problem in ids.SelectMany(id => FindUnread(content.Tables.Abilities.Get(id)!, content.Tables.AbilityTunables, parts)))
                yield return problem;
        }
    }

    /// <summary>The unit itself reads the columns that its handle names.</summary>
    private static IEnumerable<Problem> FindUnread(CardData card, Tunables numbers, IEnumerable<object> parts)
    {
        HashSet<string> read = [.. parts.Select(part => part.GetType()).Distinct().SelectMany(Tuner.ColumnsOf)];
        return from column in (numbers.Get(card.m_ID) ?? []).Keys
               where !read.Contains(column) && column != BEAT && typeof(TunableHandle).GetProperty(column) == null
               select new Problem(
                   TABLE, card.m_Name, column, $"nothing reads this column here; expected one of {string.Join(", ", read.Order(StringComparer.Ordinal))}");
    }
}
