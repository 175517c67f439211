using System.Collections;
using Ironvale.Game.UI;
using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>Reveals the contents of an opened crate one entry at a time, then shows them all together.</summary>
public sealed partial class GachaSequence : Screen
{
    private const float REVEAL_TIME = 3;
    private const int HISTORY_LENGTH = 3, LEAST_WITH_BEST = 4;

    /// <summary>The room beside all rewards together, in canvas units.</summary>
    private const float SUMMARY_MARGINS = 100;

    private const string EXIT_TEXT = "Ads_Button_EXIT", NEXT_TEXT = "Text_BTN_Next";

    private readonly List<ContentsInfo> m_RewardContentsInfoList = [];
    private readonly List<RewardListItem> m_BottomRow = [];
    private readonly Queue<RewardListItem> m_History = [];
    private int m_ContentsCount;
    private float m_Timer;
    private bool m_TapToggle;
    private bool m_Clicked;
    private bool m_TappedThisFrame;
    private bool m_RerollEnabled;
    private string? m_StoreItemID;

    /// <summary>Everything that is shown while entries are revealed.</summary>
    [Authored] public SceneObject? RevealPanel { get; private set; }
    [Authored] public Text? CounterText { get; private set; }
    [Authored] public Image? CountdownRing { get; private set; }

    /// <summary>Skips to the last page; hidden while the last entry is shown.</summary>
    [Authored] public SceneObject? ShowAllButton { get; private set; }

    /// <summary>Holds the last few entries that were revealed.</summary>
    [Authored] public Transform? HistoryPanel { get; private set; }
    [Authored] public SceneObject? FinalPanel { get; private set; }
    [Authored] public Text? FinalText { get; private set; }
    [Authored] public RewardGrid? BottomPanel { get; private set; }

    /// <summary>The place of the best card, beside the others.</summary>
    [Authored] public RectTransform? BestPlace { get; private set; }

    /// <summary>Leads to a card that can have its next level now.</summary>
    [Authored] public Button? LevelUpButton { get; private set; }
    [Authored] public Button? ExitButton { get; private set; }
    [Authored] public RewardListItem? RewardListItemTemplate { get; private set; }
    [Authored] public Image? RerollButton { get; private set; }
    [Authored] public SceneObject? AdRerollMenu { get; private set; }
    [Authored] public Text? ExitButtonText { get; private set; }

    /// <summary>The tutorial and further crates go on from here, and a battle has no cards to show.</summary>
    private static bool CanShowCards => Modes.Current != GameMode.Battle && TutorialChunkPlayer.IsBaseTutorialComplete()
        && !TutorialChunkPlayer.IsPlaying() && BuyoutGachaPresentation.Instance!.IsFinalPresentation();

    /// <summary>Loads the pictures of the cards in it while the crate drops.</summary>
    public static void Foresee(CargoOpenedResult result)
    {
        foreach (ContentsInfo entry in ContentsInfo.ListOf(result))
        {
            if (entry.Card is { } card)
                SpriteLoader.GetRisen(card.m_Name);
        }
    }

    /// <summary>Only the exit button may close it, or the contents would never reach the wallet.</summary>
    public override bool CanClose() => false;

    public void Init(CargoOpenedResult result, string? storeItemID)
    {
        StopAll();
        m_StoreItemID = storeItemID;
        m_RerollEnabled = result.RerollEnabled;
        m_Timer = 0;
        m_TapToggle = false;
        m_Clicked = false;
        m_TappedThisFrame = false;
        foreach (RewardListItem item in m_BottomRow.Concat(m_History))
            World.Destroy(item.Object);
        m_BottomRow.Clear();
        m_History.Clear();

        m_RewardContentsInfoList.Clear();
        m_RewardContentsInfoList.AddRange(ContentsInfo.ListOf(result));
        m_ContentsCount = m_RewardContentsInfoList.Count;
        m_Revealed.Clear();
        RememberHeld(result);

        FinalPanel!.Active = false;
        RevealPanel!.Active = true;
        NameCrate(result.cargoCoreID);
        ScreenManager.Get().CloseScreen(ScreenType.Social);
        Run(StartPresentation());
    }

    /// <summary>Bound to the whole reveal area, so that releasing the press that skipped the drop doesn't skip the first entry too.</summary>
    public void OnClick()
    {
        m_Timer = 0;
        m_Clicked = true;
    }

    public void OnShowAllClicked()
    {
        StopAll();
        ShowFinalPanel();
    }

    public void OnRerollClicked() => AdRerollMenu?.Active = true;

    public void OnExitClicked()
    {
        if (!Str.IsEmpty(m_StoreItemID))
            StoreScreen.CountPurchase(m_StoreItemID!);
        m_StoreItemID = null;
        CargoManager.Instance?.EndCargoSequence();
    }

    public void OnLevelUpClicked()
    {
        string? card = m_RewardContentsInfoList.Find(CanLevelUp)?.Id;
        OnExitClicked();
        if (CargoManager.IsCargoSequenceActive || card == null || PlayerWallet.Get()!.GetRosterItemByName(card) is not { } owned)
            return;
        ScreenManager.Get().UnwindStack();
        ScreenManager.Get().OpenScreen<UnitCollection>(ScreenType.UnitCollectionRoom)?.SelectUnit(owned);
    }

    public void SetExitButtonText(bool useExitText) => LocUtil.LocalizeAndAssignText(ExitButtonText, useExitText ? EXIT_TEXT : NEXT_TEXT);

    public void MakeRewardListItem(ContentsInfo? entry)
    {
        if (entry != null && RewardListItemTemplate != null && BottomPanel != null)
            m_BottomRow.Add(MakeItem(entry, BottomPanel.Grid!.Transform));
    }

    protected override void PostLoadUpdate()
    {
        // The reroll menu and its video take the back key themselves.
        if (!IsOpen() || AdRerollMenu is { Active: true })
            return;

        // Latched for the frame, because the advance test runs twice in it and reading the back key consumes it.
        bool backPressed = AndroidBackButton.IsBackButtonPressed();
        m_TappedThisFrame = m_Clicked || backPressed;
        m_Clicked = false;
        CountdownRing!.Amount = 1 - (m_Timer / REVEAL_TIME);
        if (backPressed && FinalPanel!.Active)
            OnExitClicked();
    }

    private IEnumerator StartPresentation()
    {
        if (m_RewardContentsInfoList.Count == 0)
        {
            Log.Info("[GachaSequence] Rewards List contains 0 items.");
            OnExitClicked();
            yield break;
        }

        AdRerollMenu?.Active = false;
        foreach (ContentsInfo entry in m_RewardContentsInfoList)
        {
            OpenItem(entry);
            Stop(nameof(WaitForDisplay));
            Run(WaitForDisplay());
            yield return Wait.Until(IsTimeOver);
            AddToHistory(entry);
        }

        ShowFinalPanel();
    }

    private IEnumerator WaitForDisplay()
    {
        for (m_Timer = REVEAL_TIME; m_Timer > 0; m_Timer -= Time.TICK)
            yield return Wait.Tick;
    }

    /// <summary>Every second trigger passes, so the tap that ended one entry doesn't also end the next.</summary>
    private bool IsTimeOver()
    {
        if (m_Timer >= 0 && !m_TappedThisFrame)
            return false;
        m_TapToggle = !m_TapToggle;
        return m_TapToggle;
    }

    private void NameCrate(string cargoID) => LocUtil.LocalizeAndAssignText(
        FinalText, CargoShipmentContentsDB.Contains(cargoID) ? UI.Util.GetTitleForCargo(cargoID) : "Text_Crates_Inside");

    private void AddToHistory(ContentsInfo entry)
    {
        RewardListItem item = MakeItem(entry, HistoryPanel!);
        item.FitAmount(HistoryPanel!.LocalScale.X);
        m_History.Enqueue(item);
        if (m_History.Count > HISTORY_LENGTH)
            World.Destroy(m_History.Dequeue().Object);
    }

    private void ShowFinalPanel()
    {
        CargoManager.Instance?.CargoDropSequence?.Release(isLast: true);
        m_RewardContentsInfoList.ForEach(MakeRewardListItem);
        ContentsInfo? best = FindBest();
        ArrangeSummary(best);
        foreach ((ContentsInfo entry, RewardListItem item) in m_RewardContentsInfoList.Zip(m_BottomRow))
        {
            float scale = (entry == best ? BestPlace! : BottomPanel!.Grid!.Transform).LocalScale.X;
            item.Label(isNew: entry.Card is { } card && !IsOwned(card), CanLevelUp(entry), scale);
            if (entry.Card is { } copied && PlayerWallet.Get()!.GetRosterItemByName(copied.m_Name) is { } owned && !owned.IsMaxLevel())
                item.ShowCopies(Math.Min((float)(owned.GetCount() + entry.Amount) / owned.GetTNL(), 1));
        }

        RevealPanel!.Active = false;
        FinalPanel!.Active = true;
        ShowEffects(ContentsInfo.BestRarityOf(m_RewardContentsInfoList), "Summary");
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_CARGO_SUMMARY);

        UI.Util.SetGreyscale(RerollButton!, AdUnitManager.Instance!.GetRemainingWatchCount(Game.AdRerollMenu.RerollAdID) < 1);
        RerollButton!.Object.Active = m_RerollEnabled && AdRerollMenu != null;
        SetExitButtonText(BuyoutGachaPresentation.Instance!.IsFinalPresentation());
        bool canLevelUp = CanShowCards && m_RewardContentsInfoList.Exists(CanLevelUp);
        LevelUpButton!.Object.Active = canLevelUp;
        Prices.ShowLead(ExitButton!, !canLevelUp);
        UIZoopAnimation.StartZoop(BottomPanel!.Object, true);

        // A player who clicks quickly through the entries must not hit a button by accident.
        GetCanvas().SuspendInput();
    }

    /// <summary>Few entries need no leader.</summary>
    private ContentsInfo? FindBest() => m_RewardContentsInfoList.Count < LEAST_WITH_BEST
        ? null
        : m_RewardContentsInfoList.Where(static entry => entry.Card != null)
            .MaxBy(static entry => (!IsOwned(entry.Card!), entry.Card!.m_Rarity, CanLevelUp(entry)));

    /// <summary>The best card stands large on the left of the others, and all of them in the middle.</summary>
    private void ArrangeSummary(ContentsInfo? best)
    {
        BestPlace!.Object.Active = best != null;
        float bestWidth = best == null ? 0 : BestPlace.Size.X * BestPlace.LocalScale.X;
        var others = (RectTransform)BottomPanel!.Transform;
        others.SizeDelta = others.SizeDelta with { X = ((RectTransform)FinalPanel!.Transform).Size.X - SUMMARY_MARGINS - bestWidth };
        BottomPanel.Fit(m_BottomRow.Count - (best == null ? 0 : 1));
        float width = ((RectTransform)BottomPanel.Grid!.Transform).Size.X * BottomPanel.Scale;
        others.AnchoredPosition = others.AnchoredPosition with { X = bestWidth / 2 };
        BestPlace.AnchoredPosition = BestPlace.AnchoredPosition with { X = -width / 2 };
        if (best == null)
            return;
        RewardListItem leader = m_BottomRow[m_RewardContentsInfoList.IndexOf(best)];
        leader.Face!.LeanOut(SpriteLoader.GetRisen(best.Card!.m_Name));
        var item = (RectTransform)leader.Transform;
        item.SetParent(BestPlace);
        item.LocalScale = Vector3.One;
        item.AnchorMin = item.AnchorMax = new Vector2(.5f);
        item.AnchoredPosition = Vector2.Zero;
    }

    private RewardListItem MakeItem(ContentsInfo entry, Transform parent)
    {
        RewardListItem item = World.Copy(RewardListItemTemplate!, parent);
        switch (entry.ContentsType)
        {
            case ContentsType.Currency:
                item.InitWithCurrency((CurrencyType)entry.Index, entry.Amount);
                break;
            case ContentsType.Item when ItemDB.TryGet(entry.Id, out ItemData? row):
                item.InitWithItem(row, entry.Amount);
                break;
            case ContentsType.Card:
                item.InitWithCard(entry.Id, entry.Amount);
                break;
            case ContentsType.Cargo:
                item.InitWithCargo(entry.Id, entry.Amount);
                break;
        }

        return item;
    }
}
