namespace Ironvale.Game.UI;

/// <summary>
/// Says for a moment, right below the clock, that a squad has been beaten. For a hero, it is brighter, larger and stays longer. Several
/// losses follow one another, after any message that matters more.
/// </summary>
public sealed class LossNotice : Behaviour
{
    private const float SECONDS = 1.4f, HERO_SECONDS = 2.4f, FADE_SECONDS = .25f, SQUAD_SIZE = .84f, HERO_SIZE = 1.35f;

    private readonly Queue<UnitSpawningPanel> m_Waiting = [];
    private float m_Left;
    private UnitSpawningPanel? m_Card;

    [Authored] private Group m_Plate = null!;
    [Authored] private Image m_Portrait = null!;
    [Authored] private Text m_Text = null!;
    [Authored] private Image m_Background = null!;
    [Authored] private Sprite? m_SquadPlate, m_HeroPlate;

    /// <summary>Whether something that matters more is shown in its place.</summary>
    public bool IsHeld { private get; set; }

    private static bool IsTooLate => VictoryConditions.IsDecided() || ObjectiveBehaviour.IsComplete(VictoryConditions.Objective.HQ);

    /// <param name="card">Of the squad.</param>
    public void Show(UnitSpawningPanel card) => m_Waiting.Enqueue(card);

    protected override void EachFrame()
    {
        if (IsTooLate)
            m_Waiting.Clear();
        if (m_Left <= 0 && !IsHeld && m_Waiting.TryDequeue(out UnitSpawningPanel? next) && !next.IsSpawned())
            Begin(next);
        if (m_Left <= 0)
            return;

        // It ends early when they land again.
        if (m_Card!.IsSpawned() || IsTooLate || IsHeld)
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
        Transform.LocalScale = Vector3.One * (squad.IsLeader() ? HERO_SIZE : SQUAD_SIZE);
        m_Background.Sprite = squad.IsLeader() ? m_HeroPlate : m_SquadPlate;
        m_Left = squad.IsLeader() ? HERO_SECONDS : SECONDS;
        m_Plate.Object.Active = true;
    }
}
