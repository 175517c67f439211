/*
 * Shows one roster card in the garrison list and turns a long press into a drag. Initialize must
 * come first, since GetUnit throws without a card. PointerDown starts a countdown that EachFrame
 * runs down; if the pointer is still held on the card at its end, the enclosing UnitGarrisonScreen
 * takes over the drag. The same frame loop keeps the heal price and the supply menu in step with
 * the card's injury.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A card that can be posted. Tapping selects it; holding starts a drag.</summary>
public sealed class UnitGarrisonPanel : Behaviour, IPointerDown
{
    private const float DRAG_HOLD_TIME = 0.5f;

    /// <summary>
    /// Seconds until the press becomes a drag; null while no press is being timed.
    /// </summary>
    private float? m_DragTimer;
    private PointerEvent? m_Press;
    private RosterUnit? m_Unit;

    [Authored] public Image? Frame { get; private set; }
    [Authored] public Image? Portrait { get; private set; }
    [Authored] public Text? Level { get; private set; }
    [Authored] public Button? ChooseButton { get; private set; }
    [Authored] public Button? InfoButton { get; private set; }
    [Authored] public SceneObject? SelectedLayer { get; private set; }

    /// <summary>Opens the menu to dry a soaked card.</summary>
    [Authored] public SceneObject? SupplyMenuButton { get; private set; }
    [Authored] public SceneObject? SupplyContainer { get; private set; }
    [Authored] public Text? HealCostText { get; private set; }

    /// <summary>Hides the card during a drag without affecting the layout.</summary>
    [Authored] public Group? Visibility { get; private set; }

    public RosterUnit GetUnit() => m_Unit ?? throw new InvalidOperationException("The panel shows no card");

    public void Initialize(RosterUnit card)
    {
        m_Unit = card;
        Frame!.Sprite = Sprites.Find($"Card_{card.GetRarity()}");
        Portrait!.Sprite = SpriteLoader.GetImage(card.GetCoreID());
        LocUtil.AssignText(Level, card.GetLevel().ToString(CultureInfo.InvariantCulture));
        Select(false);
        SupplyContainer!.Active = false;
        UpdateInjuredDisplay();
    }

    public void Select(bool selected) => SelectedLayer!.Active = selected;

    public void SetCarried(bool carried)
    {
        // Both change together: a card with no alpha alone would be invisible but still take
        // touches.
        Visibility!.Alpha = carried ? 0 : 1;
        Visibility.BlocksTouches = !carried;
    }

    /// <summary>Soaked cards can still be posted, so they are not greyed out. They also dry by themselves.</summary>
    public void UpdateInjuredDisplay()
    {
        SupplyMenuButton!.Active = GetUnit().IsInjured();
        // Can close the menu but not open it, so an open menu disappears once the card is dry.
        SupplyContainer!.Active &= GetUnit().IsInjured();
        Prices.Write(HealCostText, CurrencyType.Metal, GetUnit().GetHealCost());
    }

    /// <summary>The menu is drawn over the neighbouring cards.</summary>
    public void OpenSupplyMenu()
    {
        Object.GetAbove<UnitGarrisonScreen>()!.CloseAllSupplyMenus();
        SupplyContainer!.Active = true;
    }

    public void CloseSupplyMenu() => SupplyContainer!.Active = false;

    /// <summary>Dries the card for its price in Metal.</summary>
    public void OnSupplyButtonClicked()
    {
        RosterUnit card = GetUnit();
        if (!card.IsInjured())
            return;
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, card.GetHealCost()))
        {
            Heal();
            return;
        }

        CantAffordResupplyScreen.Prompt(card.GetHealCost(), CurrencyType.Metal, Heal)?.SetDepth(ScreenDepth.Top);
    }

    public void PointerDown(PointerEvent pointer)
    {
        // A second press during the countdown doesn't restart it, but becomes the press whose
        // click is cancelled.
        m_DragTimer ??= DRAG_HOLD_TIME;
        m_Press = pointer;
    }

    protected override void EachFrame()
    {
        UpdateDragTimer();
        // The button doubles as the condition: the refresh that finds the card dry hides it, and
        // the refreshing stops.
        if (SupplyMenuButton!.Active)
            UpdateInjuredDisplay();
    }

    /// <summary>The server charges Diamonds for any missing resources.</summary>
    private void Heal()
    {
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_RECHARGE);
        GetUnit().Heal();
        ServerInterface.StartHeal(GetUnit(), GetUnit().GetHealCost());
    }

    private void UpdateDragTimer()
    {
        if (m_DragTimer is not { } left)
            return;
        // Letting go or sliding off the card before the time is up drops the countdown and leaves
        // the click alone.
        if (!Pointer.Held || !((RectTransform)Transform).Contains(Pointer.Position))
        {
            m_DragTimer = null;
            return;
        }

        m_DragTimer = left - Time.Step;
        // With frames of 0.1 seconds the timer goes from 0.5 through 0.4, 0.3, 0.2 and 0.1, and
        // the drag starts on the fifth frame. A remainder below EPSILON counts as zero.
        if (m_DragTimer >= Core.Util.EPSILON)
            return;
        m_DragTimer = null;
        // Otherwise releasing the pointer at the end of the drag could also click the card and
        // toggle the selection.
        m_Press!.CancelClick();
        Object.GetAbove<UnitGarrisonScreen>()!.StartDragging(Pointer.Position, this);
    }
}
