using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Points at a registered button and waits for its press.</summary>
public sealed class ButtonStep : TutorialStep
{
    /// <summary>Seconds of locked input after which a missing target ends the chunk.</summary>
    private const float PATIENCE = 15;

    /// <summary>Seconds that a vanished button has to come back.</summary>
    private const float REBUILD_TIME = 0.5f;

    public TutorialButton m_ButtonType;
    public TutorialInputPrompt m_PromptType;

    /// <summary>Darkens the screen around the button.</summary>
    public bool m_FrameButton = true;
    public TutorialCommands m_PressCommands = new();
    public TutorialTips.Data m_Tip = new();
    public StampData m_StampData = new();

    /// <summary>The gifts that pay for this press; they are hidden from the balance until then.</summary>
    public string[] m_GiftsToClear = [];

    private Button? m_Button;
    private SceneObject? m_Stamp;

    /// <summary>Controls inside the button, such as a card's info button, would open something behind the blocker.</summary>
    private List<Control> m_InnerControls = [];
    private float m_Waited;

    private RectTransform? Target => TutorialManager.Get()?.GetTarget(m_ButtonType);

    private bool IsTargetShown => TutorialManager.Get()?.IsTargetShown(m_ButtonType) == true;

    private static bool IsWaitingForServer => GameClientRPC.Instance?.IsBusy == true || ServerScreen.IsOpen();

    public void ButtonPressed()
    {
        if (!IsRunning)
            return;
        m_PressCommands.Execute();
        Array.ForEach(m_GiftsToClear, ClearGift);
        SetDone();
    }

    /// <summary>The stamp goes below whatever shrinks on a press, so that it shrinks too.</summary>
    public void CreateStamp()
    {
        if (m_StampData.Prefab is not { } prefab)
            return;
        UIBloopAnimation? bloop = m_Button!.Object.GetBelow<UIBloopAnimation>();
        m_Stamp = World.Copy(prefab, bloop?.TransformToBloop ?? bloop?.Transform ?? m_Button.Transform);
        var rect = (RectTransform)m_Stamp.Transform;
        rect.AnchoredPosition = m_StampData.AnchoredPosition;
        rect.LocalEuler += m_StampData.RotationOffset;
        rect.LocalScale = m_StampData.Scale;
    }

    protected override bool CanStart()
    {
        if (!base.CanStart())
            return false;
        if (IsTargetShown)
            return true;
        if (m_LockInputBeforeStepStarts && !IsWaitingForServer && (m_Waited += Time.Step) >= PATIENCE)
            GiveUp();
        return false;
    }

    protected override void OnStart()
    {
        base.OnStart();
        m_Button = Target?.Get<Button>() ?? RecoverButton();
        if (m_Button == null)
        {
            Log.Warning("[Tutorial ButtonStep] target button is STILL null! Proceeding through tutorial step as a fallback.");
            ButtonPressed();
            return;
        }

        PointAtButton();
        HoldWorldInput();
    }

    protected override void OnUpdate()
    {
        if (m_Waited == 0 && m_Button.Exists() && m_Button.Object.ActiveInTree)
            m_Button.Object.GetAbove<ScrollView>()?.Show(m_Button.Rect);
        else
            FollowReplacement();
    }

    protected override void OnEnd()
    {
        CloseOverlay();
        InterceptInputBehaviour.Tutorial(false);
        ReleaseButton();
    }

    private static void ClearGift(string id)
    {
        if (!TutorialGiftDB.TryGet(id, out TutorialGift? gift))
        {
            Log.Error($"Trying clearing TutorialGift with ID {id}, but it doesn't exist");
            return;
        }

        CurrencyManager.Instance.RemoveDisplayModifiersWithTypeAndKey(gift.CurrencyType, gift.TutorialChunkKey.ToString());
        if (gift.DeductCostOnButtonClick != 0)
            CurrencyManager.Instance.DeductCost(gift.CurrencyType, gift.CurrencyAmount, CurrencySource.tutorial_gift);
    }

    private void PointAtButton()
    {
        m_Waited = 0;
        m_Button!.Clicked.Add(ButtonPressed);
        m_InnerControls = m_Button.Object.GetAllBelow<Control>().FindAll(control => control != m_Button && control.Enabled);
        m_InnerControls.ForEach(static control => control.Enabled = false);
        TutorialInputBlocker blocker = TutorialInputBlocker.Get()!;
        blocker.SetUp(m_Button.Rect, m_PromptType, block: true);
        if (m_FrameButton)
            TutorialBG.Get()!.SetUp(m_Button.Rect, m_TutorialBGColor, m_TutorialFullBGSprite);
        TutorialTips.Get()!.Open(m_Tip, blocker.GetAchorPoint);
        CreateStamp();
        (m_Button.Get<SizeScaleComponent>() ?? m_Button.Object.Add<SizeScaleComponent>()).SetEnable(true);
    }

    private void ReleaseButton()
    {
        World.Destroy(m_Stamp);
        m_InnerControls.ForEach(static control => control.Enabled = true);
        if (!m_Button.Exists())
            return;
        m_Button.Get<SizeScaleComponent>()?.SetEnable(false);
        m_Button.Clicked.Remove(ButtonPressed);
    }

    /// <summary>Lists rebuild their entries when the window or their data changes. A button that stays away ends the step.</summary>
    private void FollowReplacement()
    {
        if (IsTargetShown && Target!.Get<Button>() is { } replacement)
        {
            ReleaseButton();
            m_Button = replacement;
            PointAtButton();
        }
        else if ((m_Waited += Time.Step) >= REBUILD_TIME)
        {
            SetDone();
        }
        else
        {
            TutorialInputBlocker.Get()!.BlockAll();
        }
    }

    /// <summary>A lesson left out is better than a game that takes no input.</summary>
    private void GiveUp()
    {
        Log.Error($"[Tutorial ButtonStep] {Name} gives up: its target {m_ButtonType} is {(Target == null ? "missing" : "hidden or disabled")}");
        TutorialChunkPlayer.Get()?.SkipCurrentChunk();

        // The next chunk expects no screen to be open.
        if (TutorialManager.IsOnRails() && Modes.Current == GameMode.Base)
            Modes.Request(GameMode.Base);
    }

    private Button? RecoverButton()
    {
        Log.Warning("[Tutorial ButtonStep] target button is null!");
        if (m_ButtonType != TutorialButton.CollectOilButton)
            return null;
        Log.Info("[Tutorial ButtonStep] attempting to force spawn collection marker.");
        foreach (PlayerBuilding producer in PlayerBase.GetProductionBuildingsForType(CurrencyType.Oil))
            producer.ForceSpawnCollectionMarker();
        return Target?.Get<Button>();
    }

    /// <summary>A label put on the button while the step runs, such as "Free".</summary>
    public sealed class StampData
    {
        [Authored] private Template? m_Prefab;
        [Authored] private Vector2 m_AnchoredPosition;
        [Authored] private Vector3 m_RotationOffset;
        [Authored] private Vector3 m_Scale = Vector3.One;

        public Template? Prefab => m_Prefab;

        public Vector2 AnchoredPosition => m_AnchoredPosition;

        /// <summary>In degrees.</summary>
        public Vector3 RotationOffset => m_RotationOffset;

        public Vector3 Scale => m_Scale;
    }
}
