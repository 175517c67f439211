/*
 * Shows what the battle paid and keeps it out of the resource bars until it visibly arrives there.
 * SetUpLoot reads rewards and maxima, holds each reward back with a display modifier and writes
 * the lines at zero. ShowBattleCargo then starts the counter's sound and sends off the icons,
 * which releases the modifiers, while CountLoot rewrites the lines for a progress from 0 to 1.
 * StopCounting ends the sound and drops whatever is still held back, so no bar keeps showing too
 * little.
 */
using System.Collections;
using static Ironvale.Game.VictoryConditions;

namespace Ironvale.Game.UI;

/// <summary>The first panel: the battle cargo's charges, the loot and the trophies.</summary>
public sealed partial class BattleRewards
{
    private const float COUNTER_FADE = .1f;
    private const int FLYING_ICONS = 10;

    /// <summary>The room for an amount, in digits of the largest size.</summary>
    private const float AMOUNT_SIZE = 40, AMOUNT_ROOM = 9.6f;

    /// <summary>The key of the display modifiers that keep a reward out of the resource bars until it flies there.</summary>
    private const string UNDELIVERED = nameof(BattleRewards);

    /// <summary>
    /// Intel goes by the name of gold in CurrencyType and RewardKeys.
    /// </summary>
    private int m_TrophiesReward, m_MetalReward, m_OilReward, m_IntelReward;
    /// <summary>
    /// What the base had to offer of each; 0 hides the line.
    /// </summary>
    private int m_MetalMax, m_OilMax, m_IntelMax;
    /// <summary>
    /// The running loop, kept so that StopCounterSound can end it; null while none plays.
    /// </summary>
    private Voice? m_CounterSoundResult;

    [Authored] private SceneObject m_BattleCargoPanel = null!;
    [Authored] private SceneObject?[] m_BattleCargoAvailableObjects = [];
    [Authored] private SceneObject?[] m_BattleCargoUnavailableObjects = [];
    [Authored] private SceneObject m_BattleCargoBarContainer = null!;
    [Authored] private Image m_BattleCargoBarImage = null!;
    [Authored] private Text m_BattleCargoCountText = null!;
    [Authored] private Image m_BattleCargoBarBg = null!;
    [Authored] private Color m_BattleCargoAvailableBarBgColor = new(1, .92f, .016f, 1);
    [Authored] private Color m_BattleCargoUnavailableBarBgColor = new(1, 0, 0, 1);
    [Authored] private Text m_BattleCargoTimerText = null!;
    [Authored] private Image m_BattleCargoGreyscaleImage = null!;
    [Authored] private float m_DecrementDelay = .25f;
    [Authored] private SceneObject m_TrophyContainer = null!;
    [Authored] private Text m_TrophyText = null!;
    [Authored] private Text m_TrophyTotalText = null!;

    /// <summary>Fills the panel when there is nothing to heap up.</summary>
    [Authored] private SceneObject m_NoLootObject = null!;
    [Authored] private Image m_NoLootImage = null!;
    [Authored] private Text m_NoLootText = null!;
    [Authored] private SceneObject m_MetalContainer = null!;
    [Authored] private Text m_MetalText = null!;
    [Authored] private SceneObject m_OilContainer = null!;
    [Authored] private Text m_OilText = null!;
    [Authored] private SceneObject m_IntelContainer = null!;
    [Authored] private Text m_IntelText = null!;

    /// <summary>They say why a victory paid nothing, in place of the empty bar and after the count.</summary>
    [Authored] private Text m_MetalNote = null!, m_OilNote = null!, m_IntelNote = null!;

    private static BattleCargoManager BattleCargo => BattleCargoManager.Instance!;

    /// <summary>
    /// Asks for the charges before this battle, so the answer doesn't change when UseCharge shows
    /// the new count.
    /// </summary>
    private bool HadCharge => m_PreviousBattleCargoState.RemainingCharges > 0;

    /// <summary>Bound to a line of loot; explains a full storage.</summary>
    public void PopUpTooltip(ResourceBar bar)
    {
        if (bar.Object.GetBelow<TooltipButton>() is not { } tip)
            return;
        // Otherwise the tip keeps the description it already has.
        if (BraskUtil.OverMaxStorageCapacity(bar.Type))
            tip.OverrideDescription(LocUtil.Localize("Text_TIP_Battle_RewardMaxedResource"));
        tip.ClickTip((RectTransform)bar.Transform);
    }

    /// <summary>
    /// The amount is negated: a reward of 500 makes the bar show 500 less than the wallet holds.
    /// </summary>
    private static void HoldBack(CurrencyType type, int amount) => CurrencyManager.Instance.AddDisplayModifier(type, UNDELIVERED, -amount);

    /// <param name="exit">Where the icons set out; null for the place that lights up.</param>
    private static void Deliver(CurrencyType type, int amount, RectTransform from, RectTransform? exit = null)
    {
        // Released even for an amount of 0, since SetUpLoot holds back every kind of loot,
        // whatever it paid.
        CurrencyManager.Instance.RemoveDisplayModifiersWithTypeAndKey(type, UNDELIVERED);
        if (amount > 0)
            WorldUINotificationManager.Get()?.SpawnCurrencyExplosion(from, type, FLYING_ICONS, null, ScreenDepth.Top, exit);
    }

    /// <summary>The icons leave beside the amount, which is being counted.</summary>
    private static void DeliverLoot(CurrencyType type, int amount, SceneObject line) =>
        Deliver(type, amount, (RectTransform)PileIn(line).Transform, line.Transform.Find("Exit") as RectTransform);

    /// <summary>
    /// Looks among inactive objects too, as SetUpLoot fills the pile of a line that it has just
    /// hidden. Each container must have one.
    /// </summary>
    private static ResourcePile PileIn(SceneObject container) => container.GetBelow<ResourcePile>(inactive: true)!;

    private static void WriteLoot(SceneObject container, Text text, Text note, int reward, int max, float progress)
    {
        // Cut to whole units while counting: a reward of 501 at .5 shows 250. The end takes the
        // reward itself, so rounding can't leave the last figure short.
        int shown = progress < 1 ? (int)(reward * progress) : reward;
        text.Value = Util.ShareToString(shown, max);
        // Only the finished count reveals the note, and then it takes the place of the bar.
        // SetUpLoot leaves the note empty unless a victory paid nothing.
        bool hasNote = progress >= 1 && note.Value.Length > 0;
        note.Transform.Parent!.Object.Active = hasNote;
        if (container.GetBelow<ProgressBar>(inactive: true) is not { } bar)
            return;
        bar.Object.Active = !hasNote;
        // Measured against all that the base offered, not the reward: 250 of 1000 fills a quarter.
        // A max of 0 would divide by zero.
        bar.Value = max > 0 ? (float)shown / max : 0;
    }

    /// <summary>A full store takes nothing, so what the battle brought of it is lost.</summary>
    private static string ExplainNothing(CurrencyType type, int lost)
    {
        // With room in the store, the only explanation left is that the buildings holding the loot
        // still stand.
        if (!BraskUtil.OverMaxStorageCapacity(type))
            return LocUtil.Localize("Text_Battle_StillStanding");
        string reason = LocUtil.Localize("Text_ResourceNotification_MaxCapacity");
        return lost > 0 ? $"{reason} −{Core.Util.FormatNumber(lost)}" : reason;
    }

    /// <summary>
    /// The same progress that ObjectiveHUD counts by during the battle. Every type but metal and
    /// oil is treated as intel.
    /// </summary>
    private static float GetShareTaken(CurrencyType type) => type switch
    {
        CurrencyType.Metal => ObjectiveBehaviour.GetLootProgress(Objective.MetalStor, Objective.MetalProd),
        CurrencyType.Oil => ObjectiveBehaviour.GetLootProgress(Objective.OilStor, Objective.OilProd),
        _ => ObjectiveBehaviour.GetLootProgress(Objective.IntelStor, Objective.IntelProd),
    };

    private void SetUpBattleCargo()
    {
        foreach (SceneObject? part in m_BattleCargoAvailableObjects)
            part?.Active = HadCharge;
        foreach (SceneObject? part in m_BattleCargoUnavailableObjects)
            part?.Active = !HadCharge;
        // Starts from the old number, so that UseCharge can count it down before the player's
        // eyes.
        ShowCharges(m_PreviousBattleCargoState.RemainingCharges);
        m_BattleCargoBarBg.Color = HadCharge ? m_BattleCargoAvailableBarBgColor : m_BattleCargoUnavailableBarBgColor;
        Util.SetGreyscale(m_BattleCargoGreyscaleImage, !HadCharge);
        UpdateBattleCargoTimer();
    }

    private void ShowCharges(int charges)
    {
        m_BattleCargoCountText.Value = BattleCargo.GetRemainingChargesText(charges);
        m_BattleCargoBarImage.Amount = BattleCargo.GetRemainingChargesPercent(charges);
    }

    private void UpdateBattleCargoTimer() => m_BattleCargoTimerText.Value = Util.SecondsToDayHrMin(BattleCargo.GetSecondsToReset());

    private void SetUpLoot()
    {
        (m_MetalReward, m_MetalMax) = SetUpLoot(CurrencyType.Metal, RewardKeys.METAL, m_MetalContainer, m_MetalNote);
        (m_OilReward, m_OilMax) = SetUpLoot(CurrencyType.Oil, RewardKeys.OIL, m_OilContainer, m_OilNote);
        (m_IntelReward, m_IntelMax) = SetUpLoot(CurrencyType.Gold, RewardKeys.GOLD, m_IntelContainer, m_IntelNote);
        // Needs the rewards and maxima assigned above, as does CountLoot.
        SizeAmounts();
        CountLoot(0);
        // Bare means that the base had nothing to take, empty that nothing was paid. The boot
        // appears for a bare base even after a victory, but for an empty haul only after a defeat
        // that didn't change the trophies either.
        bool isBare = m_MetalMax + m_OilMax + m_IntelMax == 0, isEmpty = m_MetalReward + m_OilReward + m_IntelReward == 0;
        m_NoLootObject.Active = HadCharge && (isBare || (!IsVictory && isEmpty && GetReward(RewardKeys.TROPHIES) == 0));
        m_NoLootImage.Sprite = SpriteLoader.GetBoot();
        m_NoLootText.Value = LocUtil.Localize(isBare ? "Text_Battle_NoLoot" : "Text_Battle_OnlyBoot");
    }

    /// <summary>All lines are as large as the longest allows.</summary>
    private void SizeAmounts()
    {
        string[] amounts =
            [Util.ShareToString(m_MetalReward, m_MetalMax), Util.ShareToString(m_OilReward, m_OilMax), Util.ShareToString(m_IntelReward, m_IntelMax)];
        // Below 1 if the longest amount has more than 9 characters: 12 give 9.6 / 12 = .8 and so
        // size 32. Shorter ones are capped at 40.
        float room = AMOUNT_ROOM / amounts.Max(static amount => amount.Length);
        m_MetalText.Size = m_OilText.Size = m_IntelText.Size = AMOUNT_SIZE * MathF.Min(room, 1);
    }

    private (int Reward, int Max) SetUpLoot(CurrencyType type, string rewardName, SceneObject container, Text note)
    {
        int reward = GetReward(rewardName), max = (int)BattleInitData.Get().GetCurrency(type);
        container.Active = HadCharge && max > 0;
        // The battle's own share is worked out again because the reward is 0 here; what it comes
        // to is the loss that ExplainNothing names for a full store.
        note.Value = IsVictory && reward == 0 ? ExplainNothing(type, RaidLoot.GetWon(max, GetShareTaken(type))) : "";
        HoldBack(type, reward);
        PileIn(container).Show(type, max > 0 ? (float)reward / max : 0);
        return (reward, max);
    }

    private void SetUpTrophies(Messages.BattleRewards reply)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        m_TrophiesReward = GetReward(RewardKeys.TROPHIES);
        m_TrophyContainer.Active = m_TrophiesReward != 0;
        // The second format is for negative numbers: 12 becomes +12, and -8 becomes −8 with a true
        // minus sign. Zero isn't seen, as its container is off.
        m_TrophyText.Value = $"{m_TrophiesReward:+0;−0}";
        m_TrophyText.Color = m_TrophiesReward < 0 ? Prices.GetColor(BraskColorManager.BraskColors.DefeatRed, Color.White) : Color.White;
        // Has to precede the total below, which is read back from the wallet. Without a total in
        // the reply, the wallet's present number is shown.
        if (reply.totalTrophies != null)
            wallet.SetTrophies(reply.totalTrophies);
        m_TrophyTotalText.Value = LocUtil.Localize("Text_Battle_TrophyTotal", Core.Util.FormatNumber(wallet.GetTrophies()));
    }

    private void ShowBattleCargo()
    {
        // With nothing to count, no loop is started.
        if (m_MetalReward > 0 || m_OilReward > 0 || m_IntelReward > 0)
            m_CounterSoundResult = AudioManager.Instance?.PlaySound(SoundNames.UI_COUNTER_LOOP);
        m_BattleCargoBarContainer.Active = false;
        PopIn(m_BattleCargoPanel);
        LayoutPass.Run(); // Gains light up where the heaps stand.
        DeliverLoot(CurrencyType.Metal, m_MetalReward, m_MetalContainer);
        DeliverLoot(CurrencyType.Oil, m_OilReward, m_OilContainer);
        DeliverLoot(CurrencyType.Gold, m_IntelReward, m_IntelContainer);
    }

    private void CountLoot(float progress)
    {
        WriteLoot(m_MetalContainer, m_MetalText, m_MetalNote, m_MetalReward, m_MetalMax, progress);
        WriteLoot(m_OilContainer, m_OilText, m_OilNote, m_OilReward, m_OilMax, progress);
        WriteLoot(m_IntelContainer, m_IntelText, m_IntelNote, m_IntelReward, m_IntelMax, progress);
    }

    /// <summary>
    /// Run as a coroutine: shows the present charges after a short delay, in place of those from
    /// before the battle.
    /// </summary>
    private IEnumerator UseCharge()
    {
        yield return Wait.Seconds(m_DecrementDelay);
        // The screen may have been closed during the wait.
        if (this.Exists())
            ShowCharges(BattleCargo.GetRemainingCharges());
    }

    private void StopCounterSound()
    {
        if (m_CounterSoundResult is { } sound)
            AudioManager.Instance?.StopSound(sound, COUNTER_FADE);
        // Forgotten at once, so a second call does nothing.
        m_CounterSoundResult = null;
    }

    private void StopCounting()
    {
        StopCounterSound();
        // Covers all currencies under the key, including diamonds held back by
        // SetUpThreeStarReward, even if their icons never flew.
        CurrencyManager.Instance.RemoveDisplayModifiersWithKey(UNDELIVERED);
    }
}
