/*
 * Decides from the spell's charges and cooldown whether the card can be played, and adds sounds
 * and charge texts to the aiming and casting of the base class. CanDo and IsSpent ask the spell
 * each time, but the texts change only in UpdateCharges, so code that alters the charges has to
 * call it afterwards.
 */
namespace Ironvale.Game.UI;

/// <summary>
/// The card of a spell the player carries, or of a squad's flare; limited by charges and cooldown. Used up, it keeps its place, so that nobody
/// plays the wrong card in a hurry.
/// </summary>
public sealed class SpellCardPanel : BaseSpellPanel
{
    [Authored] private SceneObject m_CancelDrag = null!;
    [Authored] private Text m_CostAPText = null!;

    /// <summary>How many charges are left.</summary>
    [Authored] private Text? m_ChargesText;

    /// <summary>For the small card of a squad's flare, which lies over the squad's card: only the spell's own icon.</summary>
    [Authored] private bool m_IsPlain;

    /// <summary>
    /// False without a spell, as null isn't 0, and for a negative count.
    /// </summary>
    private bool IsSpent => GetSpell()?.GetCharges() == 0;

    /// <summary>
    /// A negative count passes, so only a running spell or the cooldown holds such a card back.
    /// </summary>
    public override bool CanDo() => GetSpell() is { } spell && !spell.IsActive() && !spell.OnCooldown() && spell.GetCharges() != 0;

    public override void Initialize(BaseSpell spell)
    {
        // Has to come first: UpdateCharges reads the spell that this stores.
        base.Initialize(spell);
        MainIcon.Sprite = SpriteLoader.GetImage(m_IsPlain ? spell.GetData().GetCoreID() : spell.GetIconID());
        if (!m_IsPlain)
            Face.SetName(spell.GetData().GetTextName());
        UpdateCharges();
    }

    public void UpdateCharges()
    {
        if (GetSpell() is not { } spell)
            return;
        int most = spell.GetData().m_Charges;
        m_ChargesText?.Value = $"x{spell.GetCharges()}";
        // With 2 of 3 charges the texts are "x2" and "2/3". At 0 of 3 the first one's parent is
        // hidden, while "0/3" stays and turns red once the spell isn't running. A maximum of 0
        // hides both.
        m_ChargesText?.Transform.Parent!.Object.Active = spell.GetCharges() > 0 && most > 0;
        m_CostAPText.Object.Active = most > 0;
        m_CostAPText.Value = $"{spell.GetCharges()}/{most}";
        m_CostAPText.Color = IsSpent && !spell.IsActive() ? BraskColorManager.Get()!.GetColor(BraskColorManager.BraskColors.NotEnoughRed) : Color.White;
    }

    public void FullChargeCheat()
    {
        GetSpell()?.FullChargeCheat();
        UpdateCharges();
    }

    /// <summary>
    /// Without charges the cooldown would promise a card that can't come back, so null removes the
    /// cover and, through the base class, the seconds.
    /// </summary>
    protected override float? GetMissingShare(BaseSpell spell) =>
        CanDo() || spell.GetCharges() == 0 ? null : BraskUtil.PercentToBarFill(spell.CooldownPercent());

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (m_IsPlain)
            MainIcon.Enabled = Face.IsGrown || InProgress() || TutorialManager.IsInTutorialBattle();
        // The last charge is already gone while its spell runs, so the card turns grey only after
        // that.
        ShowSpent(IsSpent && !InProgress());
    }

    protected override void SetWaiting(bool waits)
    {
        base.SetWaiting(waits);
        // The base class holds this back while a spell runs, so the count can turn red here after
        // the last cast.
        UpdateCharges();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Visible only from OnDragStarted to OnDragEnded.
        m_CancelDrag.Active = false;
    }

    protected override void OnUse(Vector3 worldPosition, bool force)
    {
        if (GetSpell() is not { } spell)
            return;
        PlayButtonSound(AudioManager.ButtonType.TARGETING_LONG);
        base.OnUse(worldPosition, force);
        BattleStats.CardUsed(spell.GetData().GetID());
        // Follows the cast, so the statistics and the texts get the count that it leaves.
        BattleStats.UpdateCharges(spell);
        UpdateCharges();
    }

    protected override void OnSelected(bool selected)
    {
        if (selected)
            PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        // Also needed when the card is deselected, since the base class ends the aim there; only
        // the sound is for choosing.
        base.OnSelected(selected);
    }

    protected override void OnDragStarted()
    {
        PlayButtonSound(AudioManager.ButtonType.DRAG_START);
        m_CancelDrag.Active = true;
        base.OnDragStarted();
    }

    protected override void OnDragEnded()
    {
        PlayButtonSound(AudioManager.ButtonType.DRAG_END);
        m_CancelDrag.Active = false;
        base.OnDragEnded();
    }
}
