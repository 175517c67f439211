namespace Ironvale.Game.UI;

/// <summary>Says for a moment, right below the clock, that a squad has been beaten. That of a hero is larger. Several losses follow one another.</summary>
public sealed class LossNotice : Behaviour
{
    private const float SECONDS = 2.8f, FADE_SECONDS = .4f, HERO_SIZE = 1.35f;

    /// <summary>How long a notice is shown if the next one waits.</summary>
    private const float SHORT_SECONDS = 1.4f;

    private readonly Queue<UnitSpawningPanel> m_Waiting = [];
    private float m_Left;
    private UnitSpawningPanel? m_Card;

    [Authored] private Group m_Plate = null!;
    [Authored] private Image m_Portrait = null!;
    [Authored] private Text m_Text = null!;

    /// <param name="card">Of the squad.</param>
    public void Show(UnitSpawningPanel card) => m_Waiting.Enqueue(card);

    protected override void EachFrame()
    {
        if (m_Left <= 0 && m_Waiting.TryDequeue(out UnitSpawningPanel? next))
            Begin(next);
        if (m_Left <= 0)
            return;

        // It ends early when they land again.
        if (m_Card!.IsSpawned() || VictoryConditions.IsDecided() || (m_Waiting.Count > 0 && m_Left < SECONDS - SHORT_SECONDS))
            m_Left = MathF.Min(m_Left, FADE_SECONDS);
        m_Left -= Time.RealStep;
        m_Plate.Alpha = Maths.Clamp01(m_Left / FADE_SECONDS);
        m_Plate.Object.Active = m_Left > 0;
    }

    private void Begin(UnitSpawningPanel card)
    {
        m_Card = card;
        SoldierData squad = card.GetUnitData()!;
        m_Portrait.Sprite = SpriteLoader.GetImage(squad.GetCoreID());
        LocUtil.AssignText(m_Text, LocUtil.Localize("Text_Battle_SquadLost", squad.GetTextName()));
        Transform.LocalScale = Vector3.One * (squad.IsLeader() ? HERO_SIZE : 1);
        m_Left = SECONDS;
        m_Plate.Object.Active = true;
    }
}
