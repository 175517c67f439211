namespace Ironvale.Game.UI;

/// <summary>
/// Says for a moment that a squad has been beaten: the hero right below the clock, others above their card. It ends early when they land again, or
/// when the label of the cards needs the place.
/// </summary>
public sealed class LossNotice : Behaviour
{
    private const float SECONDS = 2.8f, FADE_SECONDS = .4f;

    private float m_Left;
    private UnitSpawningPanel? m_Card;

    [Authored] private Group m_Plate = null!;
    [Authored] private Image m_Portrait = null!;
    [Authored] private Text m_Text = null!;

    /// <summary>Null if no other text can be shown in the same place.</summary>
    [Authored] private SceneObject? m_Label;

    /// <param name="card">Of the squad.</param>
    /// <param name="place">In pixels; null to stay where it hangs.</param>
    public void Show(UnitSpawningPanel card, Vector2? place = null)
    {
        m_Card = card;
        SoldierData squad = card.GetUnitData()!;
        m_Portrait.Sprite = SpriteLoader.GetImage(squad.GetCoreID());
        LocUtil.AssignText(m_Text, LocUtil.Localize("Text_Battle_SquadLost", squad.GetTextName()));
        m_Left = SECONDS;
        m_Plate.Object.Active = true;
        if (place is { } pixels && Transform.Parent is RectTransform parent && parent.ToLocal(pixels) is { } point)
            ((RectTransform)Transform).AnchoredPosition = point - parent.Rect.Position;
    }

    protected override void EachFrame()
    {
        if (m_Left <= 0)
            return;
        if (m_Card!.IsSpawned() || VictoryConditions.IsDecided())
            m_Left = MathF.Min(m_Left, FADE_SECONDS);
        m_Left = m_Label?.Active == true ? 0 : m_Left - Time.RealStep;
        m_Plate.Alpha = Maths.Clamp01(m_Left / FADE_SECONDS);
        m_Plate.Object.Active = m_Left > 0;
    }
}
