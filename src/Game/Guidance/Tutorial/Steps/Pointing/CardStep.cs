using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Has the player drag a card of the battle HUD into a circle on the ground. It ignores its conditions.</summary>
public sealed class CardStep : TutorialStep
{
    /// <summary>The part of the window that neither the HUD nor the tip covers, in fractions of its size.</summary>
    private static readonly Rect s_ClearView = new(0.1f, 0.25f, 0.78f, 0.6f);

    public int m_CardIndex;
    public bool m_IsSpell;
    public bool m_IsLeaderSpell;
    public Vector3 m_WorldTarget;
    public float m_TargetRadius = 5;
    public Template? m_TargetMarkerPrefab;

    /// <summary>If positive, the action points at the start.</summary>
    public int m_ForcedAPValue;
    public TutorialTips.Data m_Tip = new();

    private APBasePanel? m_Card;

    /// <summary>Despite its name, true when the point is outside the circle.</summary>
    public bool IsInDeployRange(Vector3 position) => Core.Util.SqrDistanceXZ(position, m_WorldTarget) > m_TargetRadius * m_TargetRadius;

    /// <summary>Says above the circle why a card that was dropped elsewhere has come back, and points at the card again.</summary>
    public void ExplainMiss()
    {
        Vector3 aboveCircle = m_WorldTarget + new Vector3(0, m_TargetRadius, 0);
        string text = LocUtil.Localize("Text_Step_InsideRing", m_Card?.GetCard()?.GetTextName());
        TutorialTips.Get()!.Open(new TutorialTips.Data { m_TextTesting = text }, () => TutorialDrag.WorldToScreen(aboveCircle));
        m_Card?.SetBlink(true);
    }

    protected override bool CanStart() => ScreenManager.Get().ScreenExists(ScreenType.UnitHUD);

    protected override void OnStart()
    {
        base.OnStart();
        if (m_ForcedAPValue > 0)
            ActionPoints.Get()?.SetAP(m_ForcedAPValue);
        m_Card = ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD)!.GetCard(m_CardIndex, m_IsSpell, m_IsLeaderSpell);
        if (m_Card == null)
        {
            Log.Error($"{Name} CardStep.OnStart() No card at index {m_CardIndex}");
            SetDone();
            return;
        }

        var card = (RectTransform)m_Card.Transform;
        m_Card.SetTutorial(this);
        m_Card.SetBlink(true);
        TutorialDrag.Get()!.CanvasElementToWorld(card, m_WorldTarget, m_TargetMarkerPrefab, m_TargetRadius);
        TutorialInputBlocker blocker = TutorialInputBlocker.Get()!;
        blocker.SetUp(card, TutorialInputPrompt.None, block: true);
        TutorialTips.Get()!.Open(m_Tip, blocker.GetAchorPoint);
    }

    /// <summary>The battle may end before the player has played the card.</summary>
    protected override void OnUpdate()
    {
        if (!m_Card.Exists() || !m_Card.Object.ActiveInTree)
            SetDone();
        else if (!Pointer.Held)
            KeepTargetInView();
    }

    protected override void OnEnd()
    {
        if (m_Card.Exists())
        {
            m_Card.SetBlink(false);
            m_Card.SetTutorial(null);
        }

        TutorialDrag.Get()!.Stop();
        CloseOverlay();
    }

    /// <summary>The player can't pan during this step, but may have panned or zoomed before it.</summary>
    private void KeepTargetInView()
    {
        Vector2 place = TutorialDrag.WorldToScreen(m_WorldTarget) / new Vector2(Display.Width, Display.Height);
        if (!s_ClearView.Contains(place))
            TopDownCameraManager.Pan(m_WorldTarget, m_CamPanSpeed);
    }
}
