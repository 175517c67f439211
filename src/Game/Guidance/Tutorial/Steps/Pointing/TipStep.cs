using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Shows a sequence of tips, one per click or press of the back key, next to a target or at a fixed place. In a running fight, where clicks
/// have other work to do, a tip goes by itself or when its target is pressed.
/// </summary>
public sealed class TipStep : TutorialStep
{
    /// <summary>Seconds that a tip stays in a running fight.</summary>
    private const float READING_TIME = 7;

    public TutorialTips.FixedLocation m_Location;
    public TutorialTips.Data[] m_Tips = [];
    public bool m_FrameTarget;
    public TutorialButton m_TargetType;
    public TutorialInputPrompt m_PromptType;

    private int m_Index;
    private RectTransform? m_Target;
    private bool m_OnlyPoints;
    private float m_TimeLeft;

    public void ShowTip()
    {
        if (m_Index >= m_Tips.Length)
        {
            SetDone();
            return;
        }

        TutorialTips tips = TutorialTips.Get()!;
        TutorialInputBlocker blocker = TutorialInputBlocker.Get()!;
        m_OnlyPoints = TutorialManager.MayOnlyPoint();
        m_TimeLeft = READING_TIME;
        if (m_Target == null)
        {
            blocker.BlockAll();
            tips.Open(m_Tips[m_Index], () => tips.GetLocator(m_Location).ScreenRect.Center);
        }
        else
        {
            blocker.SetUp(m_Target, m_PromptType, block: true);
            blocker.CoverHole();
            TutorialBG.Get()!.SetUp(m_Target, m_TutorialBGColor, m_TutorialFullBGSprite);
            tips.Open(m_Tips[m_Index], blocker.GetAchorPoint);
        }

        if (!m_OnlyPoints)
            tips.ToolTip.ShowNextMark();
    }

    public void NextTip()
    {
        m_Index++;
        ShowTip();
    }

    protected override void OnStart()
    {
        base.OnStart();
        m_Index = 0;
        m_Target = m_FrameTarget && m_TargetType != TutorialButton.None ? FindTarget() : null;
        HoldWorldInput();
        ShowTip();
    }

    protected override void OnUpdate()
    {
        if (m_OnlyPoints ? IsTipOver() : Pointer.Down || Keys.ConsumeBack())
            NextTip();
    }

    protected override void OnEnd()
    {
        CloseOverlay();
        InterceptInputBehaviour.Tutorial(false);
    }

    private bool IsTipOver() =>
        (m_TimeLeft -= Time.Step) <= 0 || !TutorialManager.MayOnlyPoint() || (Pointer.Down && m_Target?.ScreenRect.Contains(Pointer.Position) == true);

    private RectTransform? FindTarget()
    {
        RectTransform? target = TutorialManager.Get()?.GetTarget(m_TargetType);
        if (target == null)
            Log.Error($"{Name} TipStep.OnStart() The target {m_TargetType} is missing");
        return target;
    }
}
