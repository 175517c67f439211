namespace Ironvale.Game;

/// <summary>Has the player drag a building of the base to a spot. It ignores its conditions.</summary>
public sealed class MoveBuildingStep : TutorialStep
{
    private const float CLOSEST_ZOOM = 50, TOLERANCE = 0.01f;

    public string m_BuildingName = "";
    public Faction m_OverrideFaction;
    public string m_OverrideBuildingName = "";

    /// <summary>The wished spot; the step takes the free place nearest to it.</summary>
    public Vector3 m_MoveTo;

    /// <summary>How far from the spot the building may end up, on each axis.</summary>
    public int m_SuccessThreshold = 2;
    public Template? m_TargetMarkerPrefab;
    public TutorialTips.Data m_Tip = new();

    private PlayerBuilding? m_Building;

    protected override bool CanStart()
    {
        m_BuildingName = ForPlayedFaction(m_BuildingName, m_OverrideFaction, m_OverrideBuildingName);
        m_Building = PlayerData.GetPlayerBaseData().GetBuildings().Find(building => building.GetData().m_Name == m_BuildingName);
        return m_Building != null;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (PlayerBaseConstructionManager.FindNewPlace(m_Building!, m_MoveTo) is not { } place)
        {
            Log.Info($"MoveBuildingStep.OnStart() No free location near {m_MoveTo} for building {m_BuildingName}");
            SetDone();
            return;
        }

        m_MoveTo = place;
        Unit unit = m_Building!.GetUnit()!;
        TutorialDrag.Get()!.WorldToWorld(unit.Transform, m_MoveTo, m_TargetMarkerPrefab, m_Building.GetData().m_GridRadius + m_SuccessThreshold);

        // A press on any UI never reaches the world, so the building needs a hole; it travels along with the drag.
        TutorialInputBlocker blocker = TutorialInputBlocker.Get()!;
        blocker.SetUp(unit.Transform, unit.GetExtents(), TutorialInputPrompt.None, block: true, offset: 0);
        TutorialTips.Get()!.Open(m_Tip, blocker.GetAchorPoint);
        TopDownCameraManager.ZoomTo(CLOSEST_ZOOM);
    }

    protected override void OnUpdate()
    {
        if (PlayerBaseMoveManager.Instance is not { IsDragging: false } mover)
            return;
        Vector3 distance = Vector3.Abs(m_Building!.GetPosition() - m_MoveTo);
        if (MathF.Max(distance.X, distance.Z) < m_SuccessThreshold + TOLERANCE)
        {
            SetDone();
        }
        else if (!Pointer.Held)
        {
            // A click instead of a drag may have deselected the building.
            if (mover.SelectedBuilding != m_Building)
                mover.SelectBuilding(m_Building);
            TopDownCameraManager.Pan((m_Building.GetPosition() + m_MoveTo) / 2, m_CamPanSpeed);
        }
    }

    protected override void OnEnd()
    {
        TopDownCameraManager.ReleaseZoom();
        TutorialDrag.Get()!.Stop();
        CloseOverlay();
    }
}
