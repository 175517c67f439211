using System.Collections;
using Ironvale.Game.UI;
using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>Reveals the contents of an opened crate one entry at a time, then shows them all together.</summary>
public sealed partial class GachaSequence : Screen
{
    private const float REVEAL_TIME = 3;
    private const int HISTORY_LENGTH = 3;
    private const string EXIT_TEXT = "Ads_Button_EXIT", NEXT_TEXT = "Text_BTN_Next";

    private readonly List<ContentsInfo> m_RewardContentsInfoList = [];
    private readonly List<RewardListItem> m_BottomRow = [];
    private readonly Queue<RewardListItem> m_History = [];
    private string m_CrateID = "";
    private int m_ContentsCount;
    private float m_Timer;
    private bool m_TapToggle;
    private bool m_Clicked;
    private bool m_TappedThisFrame;
    private bool m_RerollEnabled;
    private string? m_StoreItemID;

    /// <summary>Everything that is shown while entries are revealed.</summary>
    [Authored] public SceneObject? RevealPanel { get; private set; }
    [Authored] public Image? CrateImage { get; private set; }
    [Authored] public Text? CounterText { get; private set; }
    [Authored] public Image? CountdownRing { get; private set; }

    /// <summary>Skips to the last page; hidden while the last entry is shown.</summary>
    [Authored] public SceneObject? ShowAllButton { get; private set; }

    /// <summary>Holds the last few entries that were revealed.</summary>
    [Authored] public Transform? HistoryPanel { get; private set; }
    [Authored] public SceneObject? FinalPanel { get; private set; }
    [Authored] public Text? FinalText { get; private set; }
    [Authored] public RewardGrid? BottomPanel { get; private set; }
    [Authored] public RewardListItem? RewardListItemTemplate { get; private set; }
    [Authored] public Image? RerollButton { get; private set; }
    [Authored] public SceneObject? AdRerollMenu { get; private set; }
    [Authored] public Text? ExitButtonText { get; private set; }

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

    private void NameCrate(string cargoID)
    {
        bool isKnown = CargoShipmentContentsDB.Contains(cargoID);
        m_CrateID = isKnown ? cargoID : CargoShipmentContents.CARGO_GENERIC_ASSET_NAME;
        LocUtil.LocalizeAndAssignText(FinalText, isKnown ? UI.Util.GetTitleForCargo(cargoID) : "Text_Crates_Inside");
    }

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
        m_RewardContentsInfoList.ForEach(MakeRewardListItem);
        BottomPanel!.Fit(m_BottomRow.Count);
        foreach ((ContentsInfo entry, RewardListItem item) in m_RewardContentsInfoList.Zip(m_BottomRow))
            item.Label(isNew: entry.Card is { } card && !IsOwned(card), CanLevelUp(entry), BottomPanel.Grid!.Transform.LocalScale.X);
        RevealPanel!.Active = false;
        FinalPanel!.Active = true;
        ShowEffects(ContentsInfo.BestRarityOf(m_RewardContentsInfoList), "Summary");
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_CARGO_SUMMARY);

        UI.Util.SetGreyscale(RerollButton!, AdUnitManager.Instance!.GetRemainingWatchCount(Game.AdRerollMenu.RerollAdID) < 1);
        RerollButton!.Object.Active = m_RerollEnabled && AdRerollMenu != null;
        SetExitButtonText(BuyoutGachaPresentation.Instance!.IsFinalPresentation());
        UIZoopAnimation.StartZoop(BottomPanel.Object, true);

        // A player who clicks quickly through the entries must not hit a button by accident.
        GetCanvas().SuspendInput();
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
