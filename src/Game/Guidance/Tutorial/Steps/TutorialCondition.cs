/*
 * Turns a short authored text into a test and answers it from the game's live state. Parse picks
 * the type from the first word and packs the other words into the four argument fields; Evaluate
 * reads those fields back by the same type, so both switches must agree on which field holds what.
 * No result is stored: each call to Evaluate queries the wallet, managers or base data again.
 * Enumeration names are checked while parsing, but unit, building and offer names are merely
 * compared during evaluation, so a misspelt one raises no error here.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// One test of the game's state. Content writes it as its type and arguments: "ScreenOpen Store", "HasBuiltBuilding BBuild_HQ 3".
/// </summary>
public sealed class TutorialCondition
{
    /// <summary>
    /// Decides which argument fields count and what m_Arg1 means. Not and Or carry no test of their
    /// own; TutorialConditions acts on them without calling Evaluate.
    /// </summary>
    public ConditionType m_Type;

    /// <summary>A number, or the value of an enumeration.</summary>
    public int m_Arg1;

    /// <summary>A card's core name, or an offer's id.</summary>
    public string m_Arg2 = "";

    /// <summary>The core name of the other faction's counterpart.</summary>
    public string m_Arg3 = "";

    /// <summary>A rarity.</summary>
    public int m_Arg4;

    /// <summary>
    /// Looked up again at each use. The wallet must exist before a condition that reads it is
    /// evaluated, whereas Parse works without one.
    /// </summary>
    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    /// <exception cref="FormatException">The text is not a condition.</exception>
    public static TutorialCondition Parse(string text)
    {
        // Splits at each single space, so a doubled or trailing space yields an empty word that
        // counts as an argument.
        string[] words = text.Split(' ');
        // An unknown first word throws here. The type is then matched together with its number of
        // arguments, and a pair without an arm throws too, so a new type needs an arm here as well
        // as in Evaluate. "HasKey Cargo" stores 170 in m_Arg1; "HasBuiltBuilding BBuild_HQ 3"
        // stores 3 in m_Arg1 and the name in m_Arg2, although the name comes first in the text.
        var condition = new TutorialCondition { m_Type = (ConditionType)ValueOf<ConditionType>(words[0]) };
        (condition.m_Arg1, condition.m_Arg2, condition.m_Arg3, condition.m_Arg4) = (condition.m_Type, words[1..]) switch
        {
            (ConditionType.HasKey, [var key]) => (ValueOf<TutorialKey>(key), "", "", 0),
            (ConditionType.GameMode, [var mode]) => (ValueOf<GameMode>(mode), "", "", 0),
            (ConditionType.ObjectiveComplete, [var objective]) => (ValueOf<VictoryConditions.Objective>(objective), "", "", 0),
            (ConditionType.CurrentFaction, [var faction]) => (ValueOf<Faction>(faction), "", "", 0),
            (ConditionType.ScreenOpen, [var screen]) => (ValueOf<ScreenType>(screen), "", "", 0),
            (ConditionType.TargetShown, [var target]) => (ValueOf<TutorialButton>(target), "", "", 0),
            (ConditionType.PvPRank or ConditionType.HasKeyManualEntry, [var number]) => (int.Parse(number), "", "", 0),
            (ConditionType.UnitKilled or ConditionType.UnitLanded or ConditionType.SoldOut, [var name]) => (0, name, "", 0),
            (ConditionType.UnitKilled, [var name, var other]) => (0, name, other, 0),
            (ConditionType.HasBuiltBuilding, [var name, var level]) => (int.Parse(level), name, "", 0),
            (ConditionType.HasCard, [var name, var other, var level]) => (int.Parse(level), name, other, 0),
            (ConditionType.HasCard, [var level]) => (int.Parse(level), "", "", 0),
            (ConditionType.HasCardQuantityOfRarity, [var count, var rarity]) => (int.Parse(count), "", "", ValueOf<Rarity>(rarity)),
            (ConditionType.None or ConditionType.Not or ConditionType.Or or ConditionType.CargoInProgress or ConditionType.NoScreenOpen
                or ConditionType.UnitReadyForRankUp or ConditionType.UnitSoaked or ConditionType.BuilderBusy or ConditionType.HasTutorialCrate
                or ConditionType.TipReady or ConditionType.HasStorePage or ConditionType.CrateToStart
                or ConditionType.HeroPosted or ConditionType.BaseRaided, []) => (0, "", "", 0),
            _ => throw new FormatException($"\"{text}\" has the wrong number of arguments"),
        };
        return condition;
    }

    /// <summary>
    /// A type without an arm is false, with no warning. Levels, tiers, counts and rarities are
    /// minimums. A building that is not found is false even for level 0, because comparing null
    /// with a number is false. UnitKilled looks at the first match alone and is false if there is
    /// none; UnitLanded also counts dead units. SoldOut means that no scheduled offer has the id,
    /// so an unknown id passes.
    /// </summary>
    public bool Evaluate() => m_Type switch
    {
        ConditionType.HasKey or ConditionType.HasKeyManualEntry => TutorialManager.IsFinished((TutorialKey)m_Arg1),
        ConditionType.GameMode => Modes.Current == (GameMode)m_Arg1,
        ConditionType.ObjectiveComplete => VictoryConditions.Get() != null && ObjectiveBehaviour.IsComplete((VictoryConditions.Objective)m_Arg1),
        ConditionType.CargoInProgress => !CargoManager.IsCargoSequenceActive,
        ConditionType.UnitKilled => TutorialCommand.FindUnits(m_Arg2, m_Arg3) is [var first, ..] && first.GetHealth().IsDead(),
        ConditionType.UnitLanded => TutorialCommand.FindUnits(m_Arg2).Count > 0,
        ConditionType.HasBuiltBuilding => PlayerData.GetPlayerBaseData().GetBuildingByName(m_Arg2)?.GetData().m_Level >= m_Arg1,
        ConditionType.CurrentFaction => Wallet.GetPlayerFaction() == (Faction)m_Arg1,
        ConditionType.NoScreenOpen => IsPlayerFree(),
        ConditionType.ScreenOpen => ScreenManager.Get().IsScreenOpen((ScreenType)m_Arg1),
        ConditionType.PvPRank => Wallet.GetPvPTier() >= m_Arg1,
        ConditionType.UnitReadyForRankUp => Wallet.GetCurrentRosterUnits().Any(RankupManager.CanAffordNextRank),
        ConditionType.BaseRaided => PlayerData.GetPlayerBaseData().GetBuildings().Exists(static building => building.IsDamaged()),
        ConditionType.HasCardQuantityOfRarity => Wallet.GetCurrentRosterUnits().Count(card => (int)card.GetData().m_Rarity >= m_Arg4) >= m_Arg1,
        ConditionType.HasCard => Wallet.GetCurrentRosterUnits().Any(card => IsNamed(card.GetData().m_Name) && card.GetLevel() >= m_Arg1),
        ConditionType.UnitSoaked => Wallet.GetCurrentRosterUnits().Any(static card => card.IsInjured()),
        ConditionType.BuilderBusy => PlayerBaseConstructionManager.IsConstructionOrUpgradesUnderway(),
        ConditionType.HasTutorialCrate => Wallet.GetCratesForFaction(Wallet.GetPlayerFaction())[0]?.GetGrade() == CargoGrade.Tutorial,
        ConditionType.TipReady => TipsManager.Get()?.AnyClaimable() == true,
        ConditionType.SoldOut => !StoreScheduleManager.Instance!.GetScheduledStoreData().Exists(offer => offer.m_ID == m_Arg2),
        ConditionType.TargetShown => TutorialManager.Get()?.IsTargetShown((TutorialButton)m_Arg1) == true,
        ConditionType.HeroPosted => Posts.Hero.Length > 0,
        ConditionType.HasStorePage => App.StorePage.Length > 0,
        ConditionType.CrateToStart => Wallet.CanStart(Wallet.GetCratesForFaction(Wallet.GetPlayerFaction())[0]),
        _ => false,
    };

    /// <summary>Nothing is open, about to open or half done that a lesson would interrupt.</summary>
    private static bool IsPlayerFree() =>
        !UI.Util.IsAnyMenuOpenOrQueued()
        && !ScreenManager.Get().IsQuestionOpen
        && PlayerBaseConstructionManager.Instance is not { ConstructionPending: true }
        && WorldMapManager.Get()?.SelectedArea == null
        && !PlayerData.GetPlayerBaseData().GetBuildings().Exists(static building => building.IsCelebrationDue);

    /// <summary>
    /// The check accepts exact, case-sensitive names only. Enum.Parse by itself would also take
    /// digits such as "5", and would report an unknown name with an ArgumentException, which the
    /// caller in TutorialConditions does not catch.
    /// </summary>
    private static int ValueOf<T>(string name)
        where T : struct, Enum =>
        Enum.IsDefined(typeof(T), name)
            ? Convert.ToInt32(Enum.Parse<T>(name))
            : throw new FormatException($"\"{name}\" is not a value of {typeof(T).Name}");

    /// <summary>
    /// Without a name every card matches, so "HasCard 5" asks for any card of level 5 or more.
    /// </summary>
    private bool IsNamed(string name) => m_Arg2.Length == 0 || name == m_Arg2 || name == m_Arg3;
}
