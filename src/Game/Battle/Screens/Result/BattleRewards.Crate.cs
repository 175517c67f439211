/*
 * Turns the battle's reply into what the middle panel says about a crate. TakeCrate has to run
 * first, as it stores the crate in the wallet and sets m_Crate and m_CargoFull, which both set-up
 * methods read. SetUpThreeStarReward fills the panel with diamonds, SetUpCargoReward the plain
 * one, where a missing crate is explained by GetNoCargoReason. Both draw through ShowCrate, which
 * replaces a null m_Crate with the default, so whether one was earned must be asked before that
 * call.
 */
namespace Ironvale.Game.UI;

/// <summary>The middle panel: the reward for a camp's first three stars, the crate, or the reason why there is none.</summary>
public sealed partial class BattleRewards
{
    /// <summary>A crate that was missed must not outshine the word above it.</summary>
    private const float MISSED_CRATE_SCALE = .72f;

    /// <summary>Shown in grey when no crate was earned.</summary>
    private static readonly LootCargo s_DefaultCargo = new(new CargoServerUpdate { type = nameof(CargoGrade.Bronze) });

    private static readonly Color s_MissedCrateTint = Color.Parse("8A949C");

    /// <summary>
    /// Null means that none was earned, but only until ShowCrate has run; from then on it may be
    /// the default crate.
    /// </summary>
    private LootCargo? m_Crate;
    private int m_HardReward;
    /// <summary>
    /// True if the reply grants a crate but holds no record of one, which is taken to mean that
    /// there was no free place.
    /// </summary>
    private bool m_CargoFull;
    private bool m_IsFirstThreeStar;

    [Authored] private SceneObject m_CargoPanel = null!;
    [Authored] private Image m_CargoIcon = null!;
    [Authored] private Text m_CargoText = null!;
    [Authored] private SceneObject m_CargoTextBadge = null!;
    [Authored] private Text m_CargoSlotText = null!;
    [Authored] private SceneObject m_NoCargoBecauseFullObject = null!;
    [Authored] private SceneObject m_NoCargoBecauseEmptyBattleCargoObject = null!;
    [Authored] private SceneObject m_NoCargoBecauseNotThreeStarObject = null!;
    [Authored] private SceneObject m_NoCargoBecauseAlreadyThreeStarObject = null!;
    [Authored] private SceneObject m_ThreeStarPanel = null!;
    [Authored] private Image m_ThreeStarCargoImage = null!;
    [Authored] private Text m_ThreeStarCargoText = null!;
    [Authored] private Text m_ThreeStarSlotText = null!;
    [Authored] private Text m_ThreeStarDiamondsText = null!;
    [Authored] private SceneObject m_ThreeStarCargoGradeBanner = null!;
    [Authored] private SceneObject m_ThreeStarCargoFullObject = null!;

    /// <summary>A camp brings a crate only once, with its first three stars.</summary>
    private static bool IsCrateTaken => BattleInitData.Get().GetCamp() is { } camp
        && PlayerWallet.Get()!.KeyCount(camp.m_CompleteID) - BattleStats.NewStars >= ALL_STARS;

    /// <summary>Bound to the crate's image.</summary>
    public void ClickCrate(RectTransform image)
    {
        if (TooltipScreen.Get() == null)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        // After ShowCrate even a missed crate has an ID, so the tip can describe the default one.
        // A full store has texts of its own instead.
        string crate = $"Text_TIP_Cargo_{m_Crate?.GetID()}1";
        (string title, string description) = m_CargoFull
            ? ("Text_TIP_Battle_RewardMaxedCargo_Headline", "Text_TIP_Battle_RewardMaxedCargo")
            : ($"{crate}_Title", $"{crate}_Desc");
        Tips.Show($"BATTLE_REWARDS_{image.Object.Id}", image, LocUtil.Localize(title), LocUtil.Localize(description), sounds: false);
    }

    private void TakeCrate(Messages.BattleRewards reply)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        m_CargoFull = reply.giveCargoReward && reply.cargoReward == null;
        // Holds for a missed crate unless a better reason replaces it, here or in
        // SetUpCargoReward. For an earned one, ShowCrate overwrites it with the crate's title.
        m_CargoText.Value = LocUtil.Localize("Text_Battle_NoCrate");
        if (reply.cargoReward is { } record)
        {
            m_Crate = new LootCargo(record);
            wallet.AddCargoAtIndex(m_Crate, record.slot);
            BraskAnalyticsManager.Instance?.CargoBoxEarnedAnalytics(m_Crate.GetData(), "battle", record.slot);
            /// <summary>
            /// Slots count from 0 and places from 1, starting again after MAX_CARGOS: slot 0 is
            /// place 1, and so is slot MAX_CARGOS.
            /// </summary>
            m_CargoSlotText.Value = m_ThreeStarSlotText.Value = LocUtil.Localize("Text_Battle_CratePlace", (record.slot % LootCargo.MAX_CARGOS) + 1);
        }
        else if (m_CargoFull)
        {
            m_CargoText.Value = LocUtil.Localize("Text_TIP_Battle_RewardMaxedCargo_Headline");
        }
    }

    private void SetUpThreeStarReward()
    {
        m_HardReward = GetReward(RewardKeys.DIAMONDS);
        m_ThreeStarDiamondsText.Value = $"+{m_HardReward}";
        // The resource bar leaves these diamonds out until the modifier is removed, by Deliver or
        // at the latest by StopCounting.
        HoldBack(CurrencyType.HardCurrency, m_HardReward);
        // Both flags must be set before ShowCrate, which leaves m_Crate filled even if nothing was
        // earned.
        m_ThreeStarCargoGradeBanner.Active = m_Crate != null;
        m_ThreeStarCargoFullObject.Active = m_Crate == null;
        ShowCrate(m_ThreeStarCargoImage, m_ThreeStarCargoText);
    }

    private void SetUpCargoReward(Messages.BattleRewards reply)
    {
        // Kept in a local, since m_Crate is no longer null after ShowCrate below.
        bool isEarned = m_Crate != null;
        m_CargoTextBadge.Active = isEarned;

        // Only a prize lands with a bounce.
        m_CargoIcon.Get<UIScaleAnimationHandler>()?.Enabled = isEarned;
        m_CargoIcon.Transform.LocalScale = new Vector3(isEarned ? 1 : MISSED_CRATE_SCALE);
        // Without a title the text from TakeCrate stays, so a missed crate isn't labelled as if it
        // had been won.
        ShowCrate(m_CargoIcon, isEarned ? m_CargoText : null);
        if (isEarned)
            return;
        SceneObject? reason = GetNoCargoReason(reply);
        reason?.Active = true;

        // It can still be won, so it is a promise and no loss.
        if (reason == m_NoCargoBecauseNotThreeStarObject)
        {
            // Takes back the grey that ShowCrate has just applied, so it has to come after that
            // call.
            Util.SetGreyscale(m_CargoIcon, false);
            m_CargoText.Value = LocUtil.Localize("Text_Battle_CrateToWin");
        }

        if (reason == m_NoCargoBecauseAlreadyThreeStarObject)
            m_CargoText.Value = LocUtil.Localize("Text_Battle_CrateTaken");
    }

    private void ShowCrate(Image image, Text? title)
    {
        // Tests for null before the next line fills in the default; the other way round, no crate
        // would ever turn grey.
        Util.SetGreyscale(image, m_Crate == null, s_MissedCrateTint);
        m_Crate ??= s_DefaultCargo;
        if (!CargoShipmentContentsDB.TryGet(m_Crate.GetID(), out CargoShipmentContents? row))
        {
            Log.Error($"[BattleRewards] Could not pull CargoShipmentGradeData for cargo with id: {m_Crate.GetID()}");
            return;
        }

        image.Sprite = SpriteLoader.GetCargoImageFromGrade(m_Crate.GetID());
        title?.Value = LocUtil.Localize(row.Title);
    }

    /// <summary>
    /// The first reason that applies wins, so the order matters: a camp whose crate is taken says
    /// so even if this attack won fewer stars, instead of promising a crate that can't come. May
    /// return null, in which case no reason is lit.
    /// </summary>
    private SceneObject? GetNoCargoReason(Messages.BattleRewards reply)
    {
        if (m_CargoFull)
            return m_NoCargoBecauseFullObject;
        if (IsCrateTaken)
            return m_NoCargoBecauseAlreadyThreeStarObject;
        if (BattleStats.StarsEarned < ALL_STARS)
            return m_NoCargoBecauseNotThreeStarObject;
        if (!HadCharge)
            return m_NoCargoBecauseEmptyBattleCargoObject;
        if (!reply.giveCargoReward)
            return m_NoCargoBecauseAlreadyThreeStarObject;
        Log.Error("We didn't receive a Cargo but can't tell why?");
        return null;
    }
}
