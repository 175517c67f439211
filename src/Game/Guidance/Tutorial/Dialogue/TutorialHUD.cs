using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows one line of a conversation: up to two speakers and the dialogue box between them.</summary>
public sealed class TutorialHUD : TutorialCanvas
{
    /// <summary>The speakers' size below the result of a battle, where the loot must stay in view.</summary>
    private const float SMALL = .72f;

    private static TutorialHUD? s_Singleton;

    [Authored] private SpeakerStand m_Left = null!;
    [Authored] private SpeakerStand m_Right = null!;
    [Authored] private Camera m_CharacterCamera = null!;
    [Authored] private SceneObject m_CharacterCanvas = null!;
    [Authored] private StoryDialogueBox m_ActiveConvoDialogueBox = null!;
    [Authored] private Button m_NextButton = null!;

    /// <summary>By <see cref="ConvoMaterial"/>.</summary>
    [Authored] private Material?[] m_OverrideMaterials = [];

    private DialogueData? m_DialogueData;
    private Action? m_DoNextCallback;
    private float m_Timer = -1;
    private bool m_ConvoDone = true;
    private bool m_ShowsSpeakers;

    public static TutorialHUD? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Lets a running conversation use the back key to advance to its next line, unless a loading background still covers it.</summary>
    public static void TakeBackKey()
    {
        if (LoadingScreen.IsHideComplete()
            && Get() is { m_ConvoDone: false } hud && TutorialInputBlocker.Get() is not { m_IsBlocking: true } && Keys.ConsumeBack())
            hud.ButtonNext();
    }

    public bool IsConvoDone() => m_ConvoDone;

    /// <param name="onNext">Null when something else ends the line, such as the buttons of a popup.</param>
    public void SetUpConvo(DialogueData data, Action? onNext)
    {
        m_ConvoDone = false;
        m_DialogueData = data;
        m_DoNextCallback = onNext;
        m_Timer = data.m_TimeOut;
        Object.Active = true;
        m_CharacterCamera.Enabled = true;

        bool hasText = data.m_TextConvoLocKey.Length > 0;
        if (hasText)
            m_ActiveConvoDialogueBox.SetDialogueBox(data);
        Zoop(m_ActiveConvoDialogueBox.Object, hasText);
        m_NextButton.Object.Active = hasText && onNext != null;

        m_Left.Size = m_Right.Size = ScreenManager.Get().IsScreenOpen(ScreenType.BattleRewards) ? SMALL : 1;

        // A popup brings its own text, but still has a speaker beside it.
        ShowSpeakers(hasText || onNext == null);
        bool leftSpeaks = data.m_TextLocation == ConvoTextLocation.Left;
        m_Right.LoadModel(data.m_RightUnitCoreID, data.m_RightUnitExpression, isSpeaking: !leftSpeaks);
        m_Left.LoadModel(data.m_LeftUnitCoreID, data.m_LeftUnitExpression, isSpeaking: leftSpeaks || data.m_RightUnitCoreID.Length == 0);
    }

    public void ButtonNext()
    {
        if (!m_ConvoDone)
            m_DoNextCallback?.Invoke();
    }

    public void Stop()
    {
        m_ConvoDone = true;
        m_NextButton.Object.Active = false;
        ShowSpeakers(false);
        if (m_ActiveConvoDialogueBox.Object.ActiveInTree)
            UIZoopAnimation.StartZoop(m_ActiveConvoDialogueBox.Object, false, Hide);
        else
            Hide();
    }

    /// <summary>Does nothing if another conversation has started during the closing animation.</summary>
    public void Hide()
    {
        if (!m_ConvoDone)
            return;
        m_Left.Hide();
        m_Right.Hide();
        m_CharacterCamera.Enabled = false;
        Object.Active = false;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        s_Singleton = this;
        m_CharacterCanvas.Active = m_ActiveConvoDialogueBox.Object.Active = false;
        Hide();
    }

    protected override void PostLoadUpdate()
    {
        base.PostLoadUpdate();
        if (m_ConvoDone || m_DialogueData == null)
            return;
        Material? material = m_OverrideMaterials.ElementAtOrDefault((int)m_DialogueData.m_SpecialMaterial);
        m_Right.UpdateModel(material);
        m_Left.UpdateModel(material);
        if (m_Timer > 0 && (m_Timer -= Time.Step) <= 0)
            ButtonNext();
    }

    private static void Zoop(SceneObject target, bool shown)
    {
        if (shown || target.Active)
            UIZoopAnimation.StartZoop(target, shown);
    }

    /// <summary>The speakers stay where they are from line to line.</summary>
    private void ShowSpeakers(bool shown)
    {
        if (shown != m_ShowsSpeakers)
            Zoop(m_CharacterCanvas, shown);
        m_ShowsSpeakers = shown;
    }
}
