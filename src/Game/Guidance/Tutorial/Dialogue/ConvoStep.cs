/*
 * Shows a conversation in the tutorial HUD, either as a step of a chunk, through OnStart, or on
 * its own, through StartDialogue. DoConvo shows the line at m_DataIndex and gives the HUD
 * ButtonNext as its callback, which advances the index and calls DoConvo again until the last line
 * ends the step. If OnStart finds an m_DialogueID, DialogueManager plays the lines instead, and
 * OnUpdate watches the HUD for the end. OnEnd removes the overlay and the input interception.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Plays a conversation line by line.</summary>
public class ConvoStep : TutorialStep
{
    public List<DialogueData> m_Data = [];

    /// <summary>For this faction, <see cref="m_OverrideData"/> is played instead.</summary>
    public Faction m_OverrideFaction;
    public List<DialogueData> m_OverrideData = [];

    /// <summary>Plays this conversation of the dialogue table instead of the step's own lines.</summary>
    public string m_DialogueID = "";

    /// <summary>Marks the step as the conversation of a tip, for one faction.</summary>
    public string m_TipID = "";
    public Faction m_TipFaction;

    private int m_DataIndex;

    private List<DialogueData> Rows => ForPlayedFaction(m_Data, m_OverrideFaction, m_OverrideData);

    public DialogueData GetData() => Rows[m_DataIndex];

    /// <summary>Starts the conversation outside a chunk; it may be started again afterwards.</summary>
    public void StartDialogue()
    {
        ResetConvoState();
        // A finished run leaves the index on the last line. With three lines it stays at 2, and a
        // restart without this reset would show only the third.
        m_DataIndex = 0;
        SetStarted();
        HoldWorldInput();
        DoConvo();
    }

    public void DoConvo()
    {
        // Without lines or a HUD, nobody could press on, so the step ends at once.
        if (m_DataIndex >= Rows.Count || TutorialHUD.Get() is not { } hud)
        {
            SetDone();
            return;
        }

        DialogueData line = GetData();
        hud.SetUpConvo(line, ButtonNext);
        if (FindBuilding(line.m_HighlightBuildingName) is { } building)
        {
            Unit unit = building.GetUnit()!;
            TopDownCameraManager.Pan(unit.Transform.Position, m_CamPanSpeed);

            // An arrow would hide the collection marker above a producer.
            TutorialInputPrompt prompt = building.IsProducer() ? TutorialInputPrompt.None : TutorialInputPrompt.DownArrow;
            TutorialInputBlocker.Get()!.SetUp(unit.Transform, unit.GetExtents(), prompt, block: false, 0);
            TutorialBG.Get()!.SetUp(unit.Transform, unit.GetExtents(), m_TutorialBGColor, m_TutorialFullBGSprite, 0);
        }
        else
        {
            // The line before may have pointed at a building, so its marker is closed.
            TutorialInputBlocker.Get()!.Close();
            TutorialBG.Get()!.BlockAll(m_TutorialBGColor, m_TutorialFullBGSprite);
        }
    }

    public void ButtonNext()
    {
        // Tested before the increment, so the index stays within Rows: of three lines, 0 and 1
        // advance, while 2 ends the step.
        if (m_DataIndex + 1 >= Rows.Count)
        {
            SetDone();
            return;
        }

        m_DataIndex++;
        DoConvo();
    }

    protected override void OnStart()
    {
        if (TutorialManager.MayOnlyPoint())
        {
            Log.Error($"{Name} ConvoStep.OnStart() A conversation would cover the cards of a running fight; use a tip");
            SetDone();
            return;
        }

        HoldWorldInput();
        if (m_DialogueID.Length == 0)
            DoConvo();
        else
            DialogueManager.Get()?.StartConversation(m_DialogueID, DialogueManager.NO_KEY);
        base.OnStart();
    }

    protected override void OnUpdate()
    {
        // Only for table dialogues; the step's own lines end in ButtonNext. A missing HUD counts
        // as done, so the step can't wait forever.
        if (m_DialogueID.Length > 0 && TutorialHUD.Get()?.IsConvoDone() != false)
            SetDone();
    }

    protected override void OnEnd()
    {
        CloseOverlay();
        TutorialHUD.Get()?.Stop();
        InterceptInputBehaviour.Tutorial(false);
    }

    /// <summary>
    /// Buildings without a unit are passed over, which is why DoConvo may use the unit unchecked.
    /// </summary>
    private static PlayerBuilding? FindBuilding(string name) =>
        PlayerData.GetPlayerBaseData().GetBuildings().Find(building => building.GetData().m_Name == name && building.GetUnit() != null);
}
