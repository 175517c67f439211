using System.Globalization;

namespace Ironvale.Game;

/// <summary>The equipped squad and the saved ones. They live in the preferences, as core ids, separately for each faction.</summary>
public sealed partial class PreBattleManager
{
    public const string EQUIPPED_HERO_KEY = "ROSTER_HERO_";
    public const string EQUIPPED_UNIT_KEY = "ROSTER_UNIT_";
    public const string EQUIPPED_SPELL_KEY = "ROSTER_SPELL_";
    public const string SAVED_ROSTER_HERO_KEY = "SAVED_ROSTER_{0}_HERO_";
    public const string SAVED_ROSTER_UNIT_KEY = "SAVED_ROSTER_{0}_UNIT_";
    public const string SAVED_ROSTER_SPELL_KEY = "SAVED_ROSTER_{0}_SPELL_";
    public const int MIN_EQUIPPED_UNITS = 2;
    public const int MAX_EQUIPPED_UNITS = 5;
    public const int MAX_EQUIPPED_SPELLS = 3;

    /// <summary>The leader's place among the lent members; that of a unit is its slot + 1.</summary>
    private const int LENT_LEADER = 0;

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    public static void SetEquippedHero(RosterUnit? hero)
    {
        TakeFromLentPlaces(hero);
        Store(SlotKey(EQUIPPED_HERO_KEY), hero);
    }

    public static void SetEquippedUnit(RosterUnit? unit, int slot)
    {
        TakeFromLentPlaces(unit);
        Store(SlotKey(EQUIPPED_UNIT_KEY, slot), unit);
    }

    public static void SetEquippedSpell(RosterSpell? spell, int slot) => Store(SlotKey(EQUIPPED_SPELL_KEY, slot), spell);

    /// <summary>Null while the map lends a leader or this very hero, who keeps the place for the next battle. The same goes for units.</summary>
    public static RosterUnit? GetEquippedHero() => FindUnit(SlotKey(EQUIPPED_HERO_KEY), LENT_LEADER);

    public static RosterUnit? GetEquippedUnit(int slot) => FindUnit(SlotKey(EQUIPPED_UNIT_KEY, slot), slot + 1);

    public static RosterSpell? GetEquippedSpell(int slot) => Find(SlotKey(EQUIPPED_SPELL_KEY, slot), Wallet.GetSpellRoster());

    /// <summary>One entry for each unit slot; null for an empty one.</summary>
    public static IEnumerable<RosterUnit?> GetEquippedUnits() => Enumerable.Range(0, MAX_EQUIPPED_UNITS).Select(GetEquippedUnit);

    /// <summary>One entry for each spell slot; null for an empty one.</summary>
    public static IEnumerable<RosterSpell?> GetEquippedSpells() => Enumerable.Range(0, MAX_EQUIPPED_SPELLS).Select(GetEquippedSpell);

    /// <summary>The hero and the units, in slot order and without gaps.</summary>
    public static IEnumerable<RosterUnit> GetEquippedSoldiers() => GetEquippedUnits().Prepend(GetEquippedHero()).OfType<RosterUnit>();

    public static RosterSpell? GetFlareSpell() => Wallet.GetSpellRoster().SafeGetByName(SpellData.FLARE);

    public static bool IsEquippedAndUninjured(RosterUnit? unit) => unit?.IsInjured() == false && GetEquippedSoldiers().Contains(unit);

    /// <summary>The player's own copy of a lent leader counts as equipped too.</summary>
    public static bool IsRosterItemEquipped(IRosterItem? item) =>
        item != null && (GetEquippedSoldiers().Contains(item) || GetEquippedSpells().Contains(item) || IsLentLeader(item));

    public static bool IsRosterSaved(int preset) => Prefs.Has(PresetKey(SAVED_ROSTER_HERO_KEY, preset));

    /// <summary>Includes the places in which lent members stand.</summary>
    public static void SaveCurrentRoster(int preset)
    {
        foreach ((string equipped, string saved) in GetKeys(preset))
            Copy(equipped, saved);
    }

    /// <summary>Equips a saved squad, also in the places of lent members, and shows it on the squad screen.</summary>
    public void LoadSavedRoster(int preset)
    {
        if (m_SquadSelectScreen is not { } screen)
            return;
        foreach ((string equipped, string saved) in GetKeys(preset))
            Copy(saved, equipped);
        screen.SetHeroSlot(GetEquippedHero());
        for (int slot = 0; slot < MAX_EQUIPPED_UNITS; slot++)
            screen.SetUnitSlot(GetEquippedUnit(slot), slot);
        for (int slot = 0; slot < MAX_EQUIPPED_SPELLS; slot++)
            screen.SetSpellSlot(GetEquippedSpell(slot), slot);
    }

    /// <summary>Where each place of the equipped squad and of a saved one is stored.</summary>
    private static IEnumerable<(string Equipped, string Saved)> GetKeys(int preset) =>
    [
        (SlotKey(EQUIPPED_HERO_KEY), PresetKey(SAVED_ROSTER_HERO_KEY, preset)),
        .. Enumerable.Range(0, MAX_EQUIPPED_UNITS)
            .Select(slot => (SlotKey(EQUIPPED_UNIT_KEY, slot), PresetKey(SAVED_ROSTER_UNIT_KEY, preset, slot))),
        .. Enumerable.Range(0, MAX_EQUIPPED_SPELLS)
            .Select(slot => (SlotKey(EQUIPPED_SPELL_KEY, slot), PresetKey(SAVED_ROSTER_SPELL_KEY, preset, slot))),
    ];

    private static void Copy(string from, string to) => Prefs.SetInt(to, Prefs.GetInt(from, CardData.INVALID_ID));

    private static RosterUnit? FindUnit(string key, int place) =>
        !IsLent(place) && Find(key, Wallet.GetUnitRoster()) is { } unit && !IsLentLeader(unit) ? unit : null;

    private static bool IsLent(int place) => s_Singleton.Exists() && s_Singleton.LentSquad.ContainsKey(place);

    private static bool IsLentLeader(IRosterItem item) => s_Singleton.Exists()
        && s_Singleton.LentSquad.Values.Any(member => member.GetData() is { } row && row.IsLeader() && row.m_CoreID == item.GetCoreID());

    /// <summary>A card that is put into another slot gives up the one in which a lent member stands, or it would have two afterwards.</summary>
    private static void TakeFromLentPlaces(RosterUnit? unit)
    {
        if (unit == null || !s_Singleton.Exists())
            return;
        foreach (int place in s_Singleton.LentSquad.Keys)
        {
            string key = place == LENT_LEADER ? SlotKey(EQUIPPED_HERO_KEY) : SlotKey(EQUIPPED_UNIT_KEY, place - 1);
            if (Prefs.GetInt(key, CardData.INVALID_ID) == unit.GetCoreID())
                Store(key, null);
        }
    }

    private static string SlotKey(string prefix, int? slot = null) => $"{prefix}{Wallet.GetPlayerFaction()}{slot}";

    private static string PresetKey(string format, int preset, int? slot = null) =>
        SlotKey(string.Format(CultureInfo.InvariantCulture, format, preset), slot);

    private static void Store(string key, IRosterItem? card) => Prefs.SetInt(key, card?.GetCoreID() ?? CardData.INVALID_ID);

    private static T? Find<T>(string key, Roster<T> roster)
        where T : class, IRosterItem, IRosterEntry, new() =>
        Prefs.GetInt(key, CardData.INVALID_ID) is var id and not CardData.INVALID_ID ? roster.GetValueOrDefault(id) : null;
}
