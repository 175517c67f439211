/*
 * Lists the abilities of a faction and shows the figures and owners of one at a chosen level.
 * OwnersOf is the base for both: Find gathers ability names from it, and Read searches it
 * backwards for the cards that have the ability. Levels are separate table rows, reached through
 * an id made from name and level.
 */
namespace Ironvale.Game.Developer;

/// <summary>Abilities, and which cards get them at which rank.</summary>
internal sealed class AbilityChapter : Chapter
{
    public override string Title => "Text_Cards_Abilities";

    /// <summary>
    /// Several cards can share an ability, hence Distinct. Names without a level 1 ability row come
    /// back null and are dropped by OfType.
    /// </summary>
    public override IEnumerable<Entry> Find(Faction side) =>
        OwnersOf(side).SelectMany(static owner => owner.Abilities).Distinct()
            .Select(static name => Tables.Abilities.Get(CardNames.NameLevelToID(name, 1)))
            .OfType<AbilityData>()
            .Select(static ability => new Entry(ability.m_Name, ability.GetTextName(), ability.m_Name, "Icon_Ranks", ability.m_Rarity));

    public override int CountSteps(Entry entry) => CountLevels(Tables.Abilities, entry);

    public override FactSheet Read(Entry entry, int step, int rank)
    {
        AbilityData ability = Tables.Abilities.Get(IdOf(entry, step))!;
        // Empty at the last level, so no arrows appear. Stats of both levels are paired by
        // position, and an arrow is added only where the written value changes.
        List<StatLine> later = Tables.Abilities.Get(ability.m_UpgradesToID)?.GetStats() ?? [];
        IEnumerable<Figure> figures = ability.GetStats().Select((line, i) =>
            new Figure("Icon_Ranks", line.Name, line.Value, i < later.Count && later[i].Value != line.Value ? $"→ {later[i].Value}" : ""));
        // Searches both factions, whichever side the entry was listed for; rank 0 means the card
        // starts with the ability and gets no note.
        IEnumerable<Figure> owners =
            from owner in OwnersOf(Faction.Brask).Concat(OwnersOf(Faction.Skarn))
            where owner.Abilities.Contains(entry.ID)
            select new Figure("Icon_Units", owner.Card.GetTextName(), owner.Rank == 0 ? "" : LocUtil.Localize("Text_Rankup_Tab", owner.Rank));
        return new FactSheet("", ability.GetTextDescription(),
            [new FigureGroup("", [.. figures]), new FigureGroup(LocUtil.Localize("Text_Squad_Units"), [.. owners])]);
    }

    /// <summary>The abilities that each card of a faction starts with, and those that each rank adds.</summary>
    private static IEnumerable<(UnitData Card, int Rank, string[] Abilities)> OwnersOf(Faction side)
    {
        foreach (UnitData card in Tables.Soldiers.GetValues().Concat<UnitData>(Tables.Buildings.GetValues()))
        {
            // Each level of a card has its own row; taking level 1 alone yields a card once.
            if (card.m_Level != 1 || card.m_Faction != side)
                continue;
            yield return (card, 0, [.. card.m_AbilityIDs.Select(Tables.Abilities.Get).OfType<AbilityData>().Select(static ability => ability.m_Name)]);
            for (int rank = RankupData.MIN_RANK; rank <= RankupData.MAX_RANK; rank++)
            {
                // Ranks without a row are skipped. The unlock names are passed on unchecked, and
                // Find sorts out those that name no ability.
                if (Tables.Rankups.Get(card.m_Name, rank) is { } unlock)
                    yield return (card, rank, [unlock.m_UnlockName1, unlock.m_UnlockName2]);
            }
        }
    }
}
