/*
 * Each setter builds a preference key from the card kind, the player's faction and any slot
 * number, then overwrites the core id stored there.
 */
namespace Ironvale.Game;

/// <summary>The equipped squad. It lives in the preferences, as core ids, separately for each faction.</summary>
public sealed partial class PreBattleManager
{
    public const string EQUIPPED_HERO_KEY = "ROSTER_HERO_";
    public const string EQUIPPED_UNIT_KEY = "ROSTER_UNIT_";
    public const string EQUIPPED_SPELL_KEY = "ROSTER_SPELL_";

    public static void SetEquippedHero(RosterUnit? hero) => Equip(SlotKey(EQUIPPED_HERO_KEY), hero);

    public static void SetEquippedUnit(RosterUnit? unit, int slot) => Equip(SlotKey(EQUIPPED_UNIT_KEY, slot), unit);

    public static void SetEquippedSpell(RosterSpell? spell, int slot) => Equip(SlotKey(EQUIPPED_SPELL_KEY, slot), spell);

    /// <summary>
    /// A null slot formats as nothing, so the hero's key ends with the faction, while unit slot 0
    /// appends "0".
    /// </summary>
    private static string SlotKey(string prefix, int? slot = null) => $"{prefix}{PlayerWallet.Get()!.GetPlayerFaction()}{slot}";

    /// <summary>
    /// A null card writes INVALID_ID, so the slot's previous card does not stay equipped.
    /// </summary>
    private static void Equip(string key, IRosterItem? card) => Prefs.SetInt(key, card?.GetCoreID() ?? CardData.INVALID_ID);
}
