/*
 * Keeps the mail list in step with MailManager while the tab is enabled, and shows the selected
 * mail. Enabling subscribes to the manager's events and rebuilds the list from its cache; after
 * that, arrivals and consumed mails change single rows. Collecting only hands the mail to the
 * manager, and the row goes when MailConsumed is called with its ID. These paths end in Refresh,
 * which sorts the rows, updates the highlight and chooses the hint.
 */
namespace Ironvale.Game;

/// <summary>The mail tab: the list of mails, and the selected one with its rewards.</summary>
public sealed class MailScreen : Behaviour
{
    private const float GAP = 12;

    /// <summary>
    /// The copies made for the selected mail. ShowRewards destroys them before it builds the next
    /// set, and their count decides the label of the collect button.
    /// </summary>
    private readonly List<GenericRewardPanel> m_Rewards = [];

    [Authored] public ScrollBox2? MailScrollBox { get; private set; }
    [Authored] public Template? EntryPrefab { get; private set; }
    [Authored] public SceneObject? SelectedItemParent { get; private set; }
    [Authored] public Text? MailTitle { get; private set; }
    [Authored] public Text? MailDescription { get; private set; }
    [Authored] public Transform? ReweardsLayout { get; private set; }
    [Authored] public GenericRewardPanel? MailRewardObject { get; private set; }
    [Authored] public Text? CollectLabel { get; private set; }

    /// <summary>Shown in place of the selected mail.</summary>
    [Authored] public Text? Hint { get; private set; }

    /// <summary>Takes the whole page while there is no mail to list.</summary>
    [Authored] public RectTransform? HintPanel { get; private set; }

    public MailScrollData? SelectedItem { get; private set; }

    public void Open()
    {
        // The rows must be there first, because CloseSelectedItem ends in Refresh, which sorts and
        // counts them.
        SetupUIForCachedMail();
        CloseSelectedItem();
    }

    public void ReceivedMail(MailItem mail)
    {
        // A mail that arrives again under a listed ID replaces its row instead of appearing twice.
        RemoveRow(mail.MailID);
        MailScrollBox!.AddItem(new MailScrollData(mail, OnMailPanelClicked), EntryPrefab!, animated: true);
        Refresh();
    }

    public void OnMailPanelClicked(MailScrollData data)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        SelectedItem = data;
        SelectedItemParent!.Active = true;
        LocUtil.AssignText(MailTitle, data.mailData.Title);
        LocUtil.AssignText(MailDescription, data.mailData.Description);
        ShowRewards(data.mailData.Contents ?? new());
        // Needs the rewards that ShowRewards has just built. A mail without any is offered for
        // discarding, but takes the same path through OnCollectButtonPressed.
        LocUtil.LocalizeAndAssignText(CollectLabel, m_Rewards.Count > 0 ? "Text_UI_Collect" : "Text_Mail_Discard");
        Refresh();
    }

    public void OnCollectButtonPressed()
    {
        if (SelectedItem == null)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.COLLECT);
        // The row and the selection stay as they are until MailConsumed is called.
        MailManager.Instance.ConsumeMail(SelectedItem.mailData);
    }

    public void CloseSelectedItem()
    {
        SelectedItem = null;
        SelectedItemParent!.Active = false;
        Refresh();
    }

    /// <summary>The player may have opened another mail since.</summary>
    public void MailConsumed(int id)
    {
        RemoveRow(id);
        if (SelectedItem?.mailData.MailID == id)
            CloseSelectedItem();
        else
            Refresh();
    }

    protected override void WhenEnabled()
    {
        MailManager.OnMailReceived += ReceivedMail;
        MailManager.MailConsumedCallback += MailConsumed;
        Open();
    }

    protected override void WhenDisabled()
    {
        // The events are static, so a handler left on them would go on changing the list of a
        // disabled tab.
        MailManager.OnMailReceived -= ReceivedMail;
        MailManager.MailConsumedCallback -= MailConsumed;
    }

    /// <summary>Mail may have arrived or been collected while the tab was hidden.</summary>
    private void SetupUIForCachedMail()
    {
        MailScrollBox!.Clear();
        foreach (MailItem mail in MailManager.Instance.GetSortedCachedMessages())
            MailScrollBox.AddItem(new MailScrollData(mail, OnMailPanelClicked), EntryPrefab!, animated: true);
    }

    private void RemoveRow(int id) => MailScrollBox!.RemoveAll<MailScrollData>(row => row.mailData.MailID == id);

    private void Refresh()
    {
        // Comparing b with a puts the newest mail first. The casts hold because this screen adds
        // only MailScrollData.
        MailScrollBox!.Sort(static (a, b) => ((MailScrollData)b).mailData.Timestamp.CompareTo(((MailScrollData)a).mailData.Timestamp));
        MailScrollBox.PerformActionOnEachVisibleData<MailPanel>(static row => row.Refresh());
        bool hasMail = MailScrollBox.GetCount() > 0;
        // A list 400 wide gives -412, which leaves room for the list and the gap; 0 gives the hint
        // the whole page.
        HintPanel!.SizeDelta = new Vector2(hasMail ? -((RectTransform)MailScrollBox.Transform).Size.X - GAP : 0, 0);
        LocUtil.LocalizeAndAssignText(Hint, hasMail ? "Text_Mail_Choose" : "Text_Mail_Empty");
    }

    private void ShowRewards(MailContents contents)
    {
        m_Rewards.DestroyRows();
        foreach (string cargo in contents.cargo_item ?? [])
            AddReward().InitializeAsCargo(cargo);
        // The position in cur is the currency type, so [0, 50] gives one panel: type 1, amount 50.
        // The type is converted to a faction slot because InitializeAsCurrency takes a slot and
        // converts it back.
        foreach ((int type, long amount) in (contents.cur ?? []).Index().Where(static currency => currency.Item > 0))
            AddReward().InitializeAsCurrency((int)Currencies.ConvertCurrency((CurrencyType)type, Faction.Brask), amount);
        foreach (MailInfo gift in contents.itemsAndCards ?? [])
        {
            // Items and cards share one list without a marker. An ID that ItemDB doesn't know is
            // taken for a card name.
            if (ItemDB.TryGet(gift.CoreID ?? "", out ItemData? item))
                AddReward().InitializeAsItem(item, gift.Amount);
            else
                AddReward().InitializeAsCard(gift.CoreID ?? "", gift.Amount);
        }

        if (contents.storeItemID is { Length: > 0 } offer)
            AddReward().InitializeAsStoreItem(offer);
    }

    private GenericRewardPanel AddReward()
    {
        m_Rewards.Add(World.Copy(MailRewardObject!, ReweardsLayout));
        return m_Rewards[^1];
    }
}
