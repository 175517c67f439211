namespace Ironvale.Game;

/// <summary>Points at a building of the base and waits until the player selects it.</summary>
public class SelectBuildingStep : TutorialStep
{
    private const float PAN_SPEED = 3;

    /// <summary>Any part of the building's name.</summary>
    public string m_BuildingName = "";
    public TutorialTips.Data m_Tip = new();
    public Faction m_OverrideFaction;
    public string m_OverrideBuildingName = "";

    private PlayerBuilding? m_Building;
    private Unit? m_Unit;

    protected override void OnStart()
    {
        base.OnStart();
        m_BuildingName = ForPlayedFaction(m_BuildingName, m_OverrideFaction, m_OverrideBuildingName);
        m_Building = PlayerData.GetPlayerBaseData().GetBuildings().Find(building => Str.Contains(building.GetData().m_Name, m_BuildingName));
        if (m_Building?.GetUnit() is { } unit)
        {
            PointAt(unit);
            return;
        }

        Log.Error($"SelectBuildingStep.OnStart() Cannot find building {m_BuildingName}");
        SetDone();
    }

    protected override void OnUpdate()
    {
        PlayerBuilding? selected = PlayerBaseMoveManager.Instance?.SelectedBuilding;
        if (selected?.GetBuildingID() == m_Building!.GetBuildingID())
        {
            SetDone();
            return;
        }

        // The end of a construction replaces the unit.
        if (m_Building.GetUnit() is { } unit && unit != m_Unit)
            PointAt(unit);

        // Through the hole the player can select a neighbour, whose buttons would cover the target, or drag the camera away.
        if (selected != null)
            PlayerBaseMoveManager.Instance!.ClearBuildingSelection();

        // While the camera pans, the hole also passes over the HUD's buttons.
        UI.ScreenManager.Get().ClearStack();
        if (!Pointer.Held)
            TopDownCameraManager.Pan(m_Building.GetPosition(), PAN_SPEED);
    }

    protected override void OnEnd() => CloseOverlay();

    /// <summary>Follows the unit's own transform, because that of its model is hidden by a construction site or rubble.</summary>
    private void PointAt(Unit unit)
    {
        m_Unit = unit;

        // A producer's collection marker hangs above it and must stay out of the hole.
        float offset = m_Building!.IsProducer() ? 1 : 0;
        TutorialInputBlocker blocker = TutorialInputBlocker.Get()!;
        blocker.SetUp(unit.Transform, unit.GetExtents(), TutorialInputPrompt.DownArrow, block: true, offset / 2);
        TutorialBG.Get()!.SetUp(unit.Transform, unit.GetExtents(), m_TutorialBGColor, m_TutorialFullBGSprite, offset);
        TutorialTips.Get()!.Open(m_Tip, blocker.GetAchorPoint);
    }
}
