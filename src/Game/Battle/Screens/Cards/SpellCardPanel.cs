namespace Ironvale.Game.UI;

/// <summary>The card of a spell the player carries, or of a squad's flare; limited by charges and cooldown.</summary>
public sealed class SpellCardPanel : BaseSpellPanel
{
    [Authored] private SceneObject m_CancelDrag = null!;
    [Authored] private Image m_APFrame = null!;
    [Authored] private Text m_CostAPText = null!;

    /// <summary>Shown for a spell that never runs out.</summary>
    [Authored] private SceneObject m_Unlimited = null!;

    /// <summary>For the small card of a squad's flare, which stands on the squad's portrait: only the spell's own icon, no rarity or mark.</summary>
    [Authored] private bool m_IsPlain;

    public override bool CanDo() => GetSpell() is { } spell && !spell.IsActive() && !spell.OnCooldown() && spell.GetCharges() != 0;

    public override void Initialize(BaseSpell spell)
    {
        base.Initialize(spell);
        MainIcon.Sprite = SpriteLoader.GetImage(m_IsPlain ? spell.GetData().GetCoreID() : spell.GetIconID());
        m_APFrame.Sprite = SpriteLoader.GetChargesPanel(Rarity.Common);
        m_APFrame.Object.Active = spell.GetData().m_Charges > 0;
        m_Unlimited.Active = !m_IsPlain && spell.GetData().m_Charges < 0;
        if (!m_IsPlain)
            Face.SetFrame(CardFace.GetFrame(spell.GetData().m_Rarity));
        UpdateCharges();
    }

    public void UpdateCharges()
    {
        if (GetSpell() is not { } spell)
            return;
        m_CostAPText.Value = $"{spell.GetCharges()}/{spell.GetData().m_Charges}";
        bool isSpent = spell.GetCharges() == 0;
        Util.SetGreyscale(m_APFrame, isSpent || Face.IsGreyedOut, CardFace.UnusableBadge);
        m_CostAPText.Color = isSpent && !spell.IsActive() ? BraskColorManager.Get()!.GetColor(BraskColorManager.BraskColors.NotEnoughRed) : Color.White;
    }

    public void FullChargeCheat()
    {
        GetSpell()?.FullChargeCheat();
        UpdateCharges();
    }

    protected override float? GetOverlayFill(BaseSpell spell)
    {
        if (CanDo())
            return null;
        return spell.GetCharges() == 0 ? 0 : BraskUtil.PercentToBarFill(spell.CooldownPercent());
    }

    protected override void SetGreyedOut(bool grey)
    {
        base.SetGreyedOut(grey);

        // On a squad's portrait, the flare says that the squad takes orders now.
        MainIcon.Enabled = !m_IsPlain || !grey;
        UpdateCharges();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        m_CancelDrag.Active = false;
    }

    protected override void OnUse(Vector3 worldPosition, bool force)
    {
        if (GetSpell() is not { } spell)
            return;
        PlayButtonSound(AudioManager.ButtonType.TARGETING_LONG);
        base.OnUse(worldPosition, force);
        BattleStats.CardUsed(spell.GetData().GetID());
        BattleStats.UpdateCharges(spell);
        UpdateCharges();
    }

    protected override void OnSelected(bool selected)
    {
        if (selected)
            PlayButtonSound(AudioManager.ButtonType.TOGGLE);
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
