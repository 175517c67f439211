/*
 * Lists the cards of one side and describes one at a level and rank. Read joins groups for stats,
 * abilities, the costs of the next level and rank, and the story; those without figures are
 * dropped by the sheet. The level picks the card's row, while the rank goes into the tunable
 * handle and the ability and rank-up lookups.
 */
namespace Ironvale.Game.Developer;

/// <summary>Troops, heroes and vehicles with their abilities and spells.</summary>
internal sealed class UnitChapter : Chapter
{
    public override string Title => "Text_Squad_Units";

    /// <summary>
    /// Above 0, this makes the sheet show rank buttons from 0 up to this rank.
    /// </summary>
    public override int HighestRank => RankupData.MAX_RANK;

    /// <summary>
    /// The table has a row per level, so level 1 stands for the whole card. Hidden cards are listed
    /// too, but with no cost in the corner.
    /// </summary>
    public override IEnumerable<Entry> Find(Faction side) =>
        from card in Tables.Soldiers.GetValues()
        where card.m_Level == 1 && card.m_Faction == side
        select new Entry(card.m_Name, card.GetTextName(), card.m_Name + "_Image01", "Icon_Units", card.m_Rarity, card.m_Hidden ? "" : $"{card.m_CostAP}");

    public override int CountSteps(Entry entry) => CountLevels(Tables.Soldiers, entry);

    public override FactSheet Read(Entry entry, int step, int rank)
    {
        SoldierData card = Tables.Soldiers.Get(IdOf(entry, step))!;
        return new FactSheet($"{card.GetTextClass()} · {card.GetTextRole()}", card.GetTextDescription(),
            [new FigureGroup("", ReadStats(card, rank)), ReadAbilities(card, rank), NextLevel(card), NextRank(card, rank), ReadStory(card)]);
    }

    private static List<Figure> ReadStats(SoldierData card, int rank)
    {
        SoldierData? next = Tables.GetNextLevelData(card);
        // Totals for HP and armour and the number of instances come from the handle and so take
        // the rank into account. The other figures are read from the card's row, which is the same
        // for each rank.
        TunableHandle now = TunableHandle.Create(Tables, card, rank);
        // Made with the same rank, so the gains show what a level adds and nothing else. At the
        // highest level it is null and the gains stay empty.
        TunableHandle? later = next == null ? null : TunableHandle.Create(Tables, next, rank);
        List<Figure> figures =
        [
            new("Icon_HP", LocUtil.Localize("Text_ENUM_HP"), Write(now.TotalHP), Gain(now.TotalHP, later?.TotalHP)),
            new("Icon_DPS", LocUtil.Localize("Text_ENUM_DPS"), $"{card.m_DPS:0.0}", Gain(card.m_DPS, next?.m_DPS)),
            new("Icon_MoveSpeed", LocUtil.Localize("Text_ENUM_MoveSpeed"), $"{card.GetTextSpeed()} · {Write(card.m_Speed)}"),
            new("Icon_Range", LocUtil.Localize("Text_ENUM_Range"), $"{card.GetTextRange()} · {Write(card.m_AtkRng)}"),
            new("Icon_Units", LocUtil.Localize("Text_UI_Amount"), $"{now.Instances}"),
            new("Icon_Metal", LocUtil.Localize("Text_BTN_Resupply"), Write(card.m_HealCost)),
        ];
        // Inserted at 1 to stand right below HP; cards without armour get no such line.
        if (now.TotalArmor > 0)
            figures.Insert(
                1, new Figure("Icon_Armour", LocUtil.LocalizeEnum(SpellStat.DamageReduction), Write(now.TotalArmor), Gain(now.TotalArmor, later?.TotalArmor)));
        // Cards with a tier of 0 or less get no line.
        if (Tables.GetPvPTier(card) is > 0 and var tier)
            figures.Add(new Figure("Icon_Trophy", LocUtil.Localize("Text_ENUM_Tier"), $"{tier}"));
        return figures;
    }

    /// <summary>The abilities of the rank, followed by those of higher ranks.</summary>
    private static FigureGroup ReadAbilities(SoldierData card, int rank)
    {
        // The list serves both lookups. The abilities are turned into figures at once, before
        // GetSpells is given the same list.
        var ids = new List<int>();
        Tables.GetAbilities(card, rank, ids);
        List<Figure> figures = [.. ids.Select(id => ReadAbility(id, ""))];
        Tables.GetSpells(card, rank, ids);
        // Spells go in front of the abilities.
        figures.InsertRange(0, ids.Select(id => ReadAbility(id, "")));
        // Covers the ranks above the chosen one: at rank 2 it starts with 3, and at the highest it
        // doesn't run. A rank without a row for this card is skipped.
        for (int higher = rank + 1; higher <= RankupData.MAX_RANK; higher++)
        {
            if (Tables.Rankups.Get(card.m_Name, higher) is not { } unlock)
                continue;
            string note = LocUtil.Localize("Text_Rankup_Tab", higher);
            // The unlock names carry no level, so the id is made with the card's own. Either name
            // may be empty.
            figures.AddRange(new[] { unlock.m_UnlockName1, unlock.m_UnlockName2 }
                .Where(static name => name.Length > 0)
                .Select(name => ReadAbility(CardNames.NameLevelToID(name, card.m_Level), note)));
        }

        return new FigureGroup(LocUtil.Localize("Text_Cards_Abilities"), figures);
    }

    /// <summary>
    /// An id may belong to a spell or an ability; spells are tried first. One found in neither
    /// table still gets a line, with the bare id as its name. The value is empty for what the card
    /// has now, or names the rank that unlocks it.
    /// </summary>
    private static Figure ReadAbility(int id, string value)
    {
        if (Tables.Spells.TryGet(id, out SpellData? spell))
            return new Figure("Icon_Spell", spell.GetTextName(), value, Note: Join(spell.GetStats()));
        return Tables.Abilities.TryGet(id, out AbilityData? ability)
            ? new Figure("Icon_Ranks", ability.GetTextName(), value, Note: Join(ability.GetStats()))
            : new Figure("Icon_TooLittle", $"{id}", value);
    }

    /// <summary>
    /// Empty if there is no row for the next rank, as at the highest one, or no costs for it.
    /// </summary>
    private static FigureGroup NextRank(SoldierData card, int rank)
    {
        var figures = new List<Figure>();
        if (Tables.Rankups.Get(card.m_Name, rank + 1) is { } next && Tables.Costs.GetCollection(next.CostCoreID) is { } costs)
        {
            foreach (CostData cost in costs)
            {
                // The key is an item's id or else the name of a currency; Enum.Parse throws on a
                // name that is neither.
                figures.Add(Tables.Items.TryGet(cost.KeyValue, out ItemData? item)
                    ? new Figure("Icon_Add", item.GetLocalTextName(), Write(cost.Quantity))
                    : Price(Enum.Parse<CurrencyType>(cost.KeyValue), cost.Quantity));
            }
        }

        return new FigureGroup(LocUtil.Localize("Text_Cards_RankUp"), figures);
    }

    /// <summary>
    /// The texts go into the note, where they can wrap over several lines, and the value stays
    /// empty. Lines without a text are left out, so a card without any loses the whole group.
    /// </summary>
    private static FigureGroup ReadStory(SoldierData card)
    {
        (string Icon, string Name, string Text)[] lines =
        [
            ("Icon_Profile", "Text_Cards_Birth", card.GetTextBirthName()), ("Icon_Ranks", "Text_Cards_Office", card.GetTextRank()),
            ("Icon_Info", "Text_Cards_Serial", card.GetTextSerial()), ("Icon_Attack", "Text_Cards_Weapon", card.GetTextWeapon()),
            ("Icon_News", "Text_Cards_Story", card.GetTextStory()),
        ];
        return new FigureGroup(LocUtil.Localize("Text_Cards_Story"),
        [
            .. lines.Where(static line => line.Text.Length > 0)
                .Select(static line => new Figure(line.Icon, LocUtil.Localize(line.Name), Note: line.Text)),
        ]);
    }
}
