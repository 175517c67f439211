using static Ironvale.Game.ObjectiveBehaviour;
using Objective = Ironvale.Game.VictoryConditions.Objective;

namespace Ironvale.Game.UI;

/// <summary>The panel of the battle and replay HUDs that shows destruction, stars and loot so far.</summary>
public sealed class ObjectiveHUD
{
    private const int TIME_SLICE = 3;

    /// <summary>Share of the missing amount that a counter makes up with each refresh.</summary>
    private const float COUNTING_SHARE = .3f;

    /// <summary>How much of the base may still be missing for a star that is within reach.</summary>
    private const float REACH = .08f;

    /// <summary>How far damage fills the headquarters' star, whose points begin and end within its image: only a won star is full.</summary>
    private const float LOWEST_FILL = .2f, HIGHEST_FILL = .66f;

    /// <summary>Percents of the base: a building that counts less is no news.</summary>
    private const int LEAST_NEWS = 3;

    /// <summary>How many sparks fly from a ruin to the score.</summary>
    private const int MOST_SPARKS = 8;

    private readonly LootFlights m_Flights = new();
    private int m_TimeSlice;
    private int m_ShownPercent;
    private long m_ShownMetal, m_ShownOil, m_ShownIntel;

    /// <summary>The place of the building that was hit last: its damage wins the next star.</summary>
    private Vector3 m_LastHit;

    [Authored] private Sprite? m_EmptyStar;
    [Authored] private Sprite? m_FilledStar;
    [Authored] private Image m_Stars1 = null!;
    [Authored] private Image m_Stars2 = null!;
    [Authored] private Image? m_Stars3;
    [Authored] private StarFlight? m_StarFlight;

    /// <summary>Brings the first two stars.</summary>
    [Authored] private StarFlight m_StarBanner = null!;

    /// <summary>Fills the headquarters' star by the damage done to it, as the bar does with the others.</summary>
    [Authored] private Image? m_HeadquartersFill;

    /// <summary>Throbs while the headquarters is being hit.</summary>
    [Authored] private UIBipAnimation? m_HeadquartersBip;
    [Authored] private Image m_StarsFill = null!;
    [Authored] private Text m_StarsText = null!;
    [Authored] private RectTransform m_LootRow = null!;
    [Authored] private SceneObject m_MineralObject = null!;
    [Authored] private Image m_MineralFill = null!;
    [Authored] private Text m_MineralText = null!;
    [Authored] private SceneObject m_OilObject = null!;
    [Authored] private Image m_OilFill = null!;
    [Authored] private Text m_OilText = null!;
    [Authored] private SceneObject m_IntelObject = null!;
    [Authored] private Image m_IntelFill = null!;
    [Authored] private Text m_IntelText = null!;
    [Authored] private TooltipButton m_Objective1TooltipButton = null!;
    [Authored] private TooltipButton m_Objective2TooltipButton = null!;
    [Authored] private TooltipButton m_Objective3TooltipButton = null!;

    /// <summary>The localized requirement for a star; null for an empty star slot.</summary>
    public static string? Describe(BattleStats.StarObjective objective) => objective switch
    {
        BattleStats.StarObjective.BaseDestruction1 => Describe("Text_TIP_VPStar_First_Desc", DBManager.Tables.Globals.BaseDestructionPercent1),
        BattleStats.StarObjective.BaseDestruction2 => Describe("Text_TIP_VPStar_Second_Desc", DBManager.Tables.Globals.BaseDestructionPercent2),
        BattleStats.StarObjective.HQDestroyed => LocUtil.Localize("Text_TIP_VPStar_Third_Desc"),
        _ => null,
    };

    /// <summary>The share of the base that a star takes; null if it takes something else.</summary>
    public static string? DescribeShare(BattleStats.StarObjective objective) => objective switch
    {
        BattleStats.StarObjective.BaseDestruction1 => $"{ToPercent(DBManager.Tables.Globals.BaseDestructionPercent1)}%",
        BattleStats.StarObjective.BaseDestruction2 => $"{ToPercent(DBManager.Tables.Globals.BaseDestructionPercent2)}%",
        _ => null,
    };

    /// <summary>Rounded down: a star takes more than its share of the base, and 100% means that nothing is left.</summary>
    public static int GetFullPercents(float destroyed) => Maths.Cut(destroyed * 100);

    public void Initialize()
    {
        m_ShownMetal = m_ShownOil = m_ShownIntel = m_ShownPercent = -1;
        PlaceStar(m_Stars1, DBManager.Tables.Globals.BaseDestructionPercent1, BattleStats.StarObjective.BaseDestruction1);
        PlaceStar(m_Stars2, DBManager.Tables.Globals.BaseDestructionPercent2, BattleStats.StarObjective.BaseDestruction2);
        m_MineralObject.Active = BattleInitData.Get().GetCurrency(CurrencyType.Metal) > 0;
        m_OilObject.Active = BattleInitData.Get().GetCurrency(CurrencyType.Oil) > 0;
        m_IntelObject.Active = BattleInitData.Get().GetCurrency(CurrencyType.Gold) > 0;
        ShowLootRow(m_MineralObject.Active || m_OilObject.Active || m_IntelObject.Active);
        SetTooltip(m_Objective1TooltipButton, "Text_TIP_Objective_One_Title", BattleStats.StarObjective.BaseDestruction1);
        SetTooltip(m_Objective2TooltipButton, "Text_TIP_Objective_Two_Title", BattleStats.StarObjective.BaseDestruction2);
        SetTooltip(m_Objective3TooltipButton, "Text_TIP_Objective_Three_Title", BattleStats.StarObjective.HQDestroyed);
        UpdateObjectives();
    }

    /// <summary>Highlights the loot that a victory would not pay.</summary>
    public void MarkUnpaid()
    {
        Mark(m_MineralText, CurrencyType.Metal);
        Mark(m_OilText, CurrencyType.Oil);
        Mark(m_IntelText, CurrencyType.Gold);

        static void Mark(Text text, CurrencyType type)
        {
            if (!PreBattleLootInfo.IsPaid(type))
                text.Color = PreBattleLootInfo.UnpaidColor;
        }
    }

    /// <summary>Call it every frame; it refreshes the panel a few times a second.</summary>
    public void Update()
    {
        m_TimeSlice += Time.Beats;
        if (m_TimeSlice <= TIME_SLICE)
            return;
        m_TimeSlice = 0;
        UpdateObjectives();
    }

    public void UpdateObjectives()
    {
        UpdateStar(m_Stars1, BattleStats.StarObjective.BaseDestruction1, SoundNames.UI_VICTORY_STAR1, "Text_TIP_Objective_One_Title");
        UpdateStar(m_Stars2, BattleStats.StarObjective.BaseDestruction2, SoundNames.UI_VICTORY_STAR2, "Text_TIP_Objective_Two_Title");
        UpdateStar(m_Stars3, BattleStats.StarObjective.HQDestroyed, SoundNames.UI_VICTORY_STAR3);
        m_StarsFill.Amount = GetProgress(Objective.Building);
        ShowPercent(GetFullPercents(m_StarsFill.Amount));
        ShowReach(m_Stars1, DBManager.Tables.Globals.BaseDestructionPercent1 - m_StarsFill.Amount);
        ShowReach(m_Stars2, DBManager.Tables.Globals.BaseDestructionPercent2 - m_StarsFill.Amount);
        ShowHeadquarters(GetProgress(Objective.HQ));
        if (m_Stars3 != null)
            ShowReach(m_Stars3, 1 - GetProgress(Objective.HQ), HeadquartersBar.FALLING);
        ShowLoot(m_MineralFill, m_MineralText, GetLootProgress(Objective.MetalStor, Objective.MetalProd), CurrencyType.Metal, ref m_ShownMetal);
        ShowLoot(m_OilFill, m_OilText, GetLootProgress(Objective.OilStor, Objective.OilProd), CurrencyType.Oil, ref m_ShownOil);
        ShowLoot(m_IntelFill, m_IntelText, GetLootProgress(Objective.IntelStor, Objective.IntelProd), CurrencyType.Gold, ref m_ShownIntel);
    }

    /// <summary>A fallen building is counted at once, so that a star lights up with the explosion that won it.</summary>
    public void DispatchObjectiveCompleteExplosion(ObjectiveBehaviour objective)
    {
        m_TimeSlice = TIME_SLICE + 1;
        BumpPercent();
        if (objective.GetObjective() != Objective.Building || WorldUINotificationManager.Get() is not { } notifications)
            return;
        int percents = Maths.Round(objective.GetShare() * 100);
        if (percents < LEAST_NEWS)
            return;
        notifications.SpawnShare(percents, objective.GetUnit()!, m_StarsText.Rect);
        notifications.SpawnScore(objective.GetUnit()!, m_StarsText.Rect, Math.Min(percents, MOST_SPARKS), BumpPercent);
    }

    /// <summary>Shows what a hit on a store has yielded, and which star a hit on the headquarters counts for.</summary>
    public void OnDamaged(ObjectiveBehaviour building)
    {
        Objective objective = building.GetObjective();
        m_LastHit = building.GetUnit()!.GetPosition();
        if (objective == Objective.HQ)
            m_HeadquartersBip?.BipEvent();
        else if (objective == ObjectiveBehaviour.GetLootSource(Objective.MetalStor, Objective.MetalProd))
            Take(building, CurrencyType.Metal, m_MineralObject);
        else if (objective == ObjectiveBehaviour.GetLootSource(Objective.OilStor, Objective.OilProd))
            Take(building, CurrencyType.Oil, m_OilObject);
        else if (objective == ObjectiveBehaviour.GetLootSource(Objective.IntelStor, Objective.IntelProd))
            Take(building, CurrencyType.Gold, m_IntelObject);
    }

    private void BumpPercent() => m_StarsText.Get<UIBaseAnimationHandler>()?.PlayAnimation();

    private static string Describe(string key, float share) => LocUtil.Localize(key, ToPercent(share));

    private static float ToPercent(float share) => MathF.Round(share * 100);

    private static void SetTooltip(TooltipButton button, string titleKey, BattleStats.StarObjective objective)
    {
        button.OverrideTitle(LocUtil.Localize(titleKey));
        button.OverrideDescription(Describe(objective)!);
    }

    private static void ShowLoot(Image fill, Text text, float progress, CurrencyType currency, ref long shown)
    {
        fill.Amount = progress;
        long amount = RaidLoot.GetWon((int)BattleInitData.Get().GetCurrency(currency), progress);
        if (amount == shown)
            return;
        bool isCounting = shown >= 0 && amount > shown && !VictoryConditions.IsDecided();
        shown = isCounting ? shown + (long)MathF.Ceiling((amount - shown) * COUNTING_SHARE) : amount;
        text.Value = Core.Util.FormatNumber(shown);
    }

    private void Take(ObjectiveBehaviour store, CurrencyType currency, SceneObject counter)
    {
        if (counter.ActiveInTree)
            m_Flights.Take(store, currency, counter);
    }

    /// <summary>Without loot the panel ends below the stars.</summary>
    private void ShowLootRow(bool shown)
    {
        if (m_LootRow.Object.Active == shown)
            return;
        m_LootRow.Object.Active = shown;
        var panel = (RectTransform)m_LootRow.Parent!;
        float height = m_LootRow.AnchoredPosition.Y + m_LootRow.Size.Y;
        panel.SetSize(Axis.Vertical, panel.Size.Y + (shown ? height : -height));
    }

    private void PlaceStar(Image star, float share, BattleStats.StarObjective objective)
    {
        star.Sprite = m_EmptyStar;
        star.Object.GetBelow<Text>()!.Value = DescribeShare(objective)!;
        star.Rect.AnchoredPosition = star.Rect.AnchoredPosition with { X = share * ((RectTransform)star.Rect.Parent!).Size.X };
    }

    /// <summary>Each star stands for its own objective, whichever falls first.</summary>
    /// <param name="name">The key of the star's name, if a banner shows it during the battle.</param>
    private void UpdateStar(Image? star, BattleStats.StarObjective objective, string sound, string? name = null)
    {
        if (star == null || star.Sprite == m_FilledStar || !BattleStats.IsStarObjectiveComplete(objective))
            return;
        if (!HasArrived(star.Rect, name))
            return;
        star.Sprite = m_FilledStar;
        star.Object.GetBelow<Text>()?.Object.Active = false;
        star.Get<UIBaseAnimationHandler>()?.PlayAnimation();
        star.Object.GetBelow<ParticleSystem>(inactive: true)?.Object.Active = true;
        AudioManager.Instance?.PlaySoundAndForget(sound);
    }

    private bool HasArrived(RectTransform slot, string? name) => name == null
        ? m_StarFlight?.HasReached(slot) != false
        : VictoryConditions.IsDecided() || m_StarBanner.HasReached(slot, m_LastHit, LocUtil.Localize(name));

    /// <summary>A star that little is missing for shimmers in its slot for as long as it can be won.</summary>
    private void ShowReach(Image star, float missing, float reach = REACH) =>
        star.Object.GetBelow<UIPulse>()?.SetPulsing(star.Sprite != m_FilledStar && missing < reach && !VictoryConditions.IsDecided());

    private void ShowHeadquarters(float destroyed) =>
        m_HeadquartersFill?.Amount = m_Stars3?.Sprite == m_FilledStar || destroyed <= 0 ? 0 : Maths.Lerp(LOWEST_FILL, HIGHEST_FILL, destroyed);

    private void ShowPercent(int percent)
    {
        if (percent != m_ShownPercent)
            m_StarsText.Value = $"{percent}%";
        m_ShownPercent = percent;
    }
}
