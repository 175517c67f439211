using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Lets the player select buildings by a tap and move them over the ground by a drag.</summary>
public sealed partial class PlayerBaseMoveManager : BaseLoadingBehaviour
{
    private const float PAN_SPEED = 3;
    private const float RAY_LENGTH = 1000;

    /// <summary>Seconds in which the second of two quick taps comes: it doesn't take back what the first has selected.</summary>
    private const float DOUBLE_TAP = .4f;

    private Vector3 m_SelectedBuildingOriginalPosition;
    private double m_SelectionTime;

    static PlayerBaseMoveManager() => Host.OnReset(static () =>
    {
        OnBuildingSelected = null;
        OnBuildingDeselected = null;
    });

    public static event Action<PlayerBuilding>? OnBuildingSelected;

    /// <summary>None when a placement was cancelled.</summary>
    public static event Action<PlayerBuilding?>? OnBuildingDeselected;

    public static PlayerBaseMoveManager? Instance
    {
        get => field.Exists() ? field : null;
        private set;
    }

    public PlayerBuilding? SelectedBuilding { get; private set; }

    /// <summary>Where a new building first stood, or where the last drag began.</summary>
    public Vector3 LastValidPosition { get; private set; }

    private static bool IsPlacing => PlayerBaseConstructionManager.Instance is { ConstructionPending: true };

    /// <summary>Pans to the building and opens the screen with what can be done with it.</summary>
    public void SelectBuilding(PlayerBuilding? building)
    {
        PlayerBuilding? before = SelectedBuilding;
        if (before != null && (building == null || !Util.VectorEqualsXZ(before.GetPosition(), building.GetPosition())))
            ClearBuildingSelection();
        bool isFresh = SelectedBuilding == null;
        SelectedBuilding = building;
        if (building == null)
            return;

        TTNetwork.StartMove(building);
        if (building.GetProductionPerHour() > 0)
            building.CollectProduction(force: false);
        TopDownCameraManager.Pan(building.GetPosition(), PAN_SPEED);
        UI.ScreenManager.Get().OpenScreen<BuildingContextScreen>(UI.ScreenType.BuildingContext)?.Initialize(building);
        if (before != building)
            (m_SelectedBuildingOriginalPosition, m_SelectionTime) = (building.GetPosition(), Time.RealNow);
        if (isFresh)
            ShowSelectedBuildingFX();
        OnBuildingSelected?.Invoke(building);
    }

    /// <summary>A building left where it can't stand goes back; a real move is told to the server.</summary>
    public void ClearBuildingSelection()
    {
        if (SelectedBuilding is not { } building)
            return;
        if (!ValidateMove(building.GetPosition(), building))
            PutBack(building);
        UI.ScreenManager.Get().CloseScreen(UI.ScreenType.BuildingContext);
        SetDragState(DragState.None);
        BuildingAddOnBehaviour.EndMove(building);
        bool hasNewWalls = TTNetwork.EndMove(building);
        if (!building.IsConstructionConfirmed() && !IsPlacing
            && (hasNewWalls || !Util.VectorEqualsXZ(building.GetPosition(), m_SelectedBuildingOriginalPosition)))
        {
            m_SelectedBuildingOriginalPosition = building.GetPosition();
            DoBuildingMove(building);
        }

        if (IsPlacing)
            PlayerBaseConstructionManager.Instance!.CancelConstruction();
        else
            HideSelection(building);

        PlayerBuilding? left = SelectedBuilding;
        SelectedBuilding = null;
        ShowBuildGrid(false);
        OnBuildingDeselected?.Invoke(left);
    }

    /// <summary>Forgets the selection and does nothing else.</summary>
    public void DeselectBuilding() => SelectedBuilding = null;

    public void ShowSelectedBuildingFX()
    {
        if (SelectedBuilding?.GetUnit() is not { } unit)
            return;
        SimpleScaleBehaviour.StartAnimation(unit.Object);
        SetColor(UnitSelection.HighlightColor.Selected);
        unit.Get<WeaponRangeBehaviour>()?.ShowRange();
    }

    /// <summary>Whether a building may stand there, also as part of its store or row of walls.</summary>
    public static bool ValidateMove(Vector3 location, PlayerBuilding building) =>
        BuildingAddOnBehaviour.ValidatePosition(building, building.GetData(), location, snap: false)
        && PlayerBaseConstructionManager.ValidateLocation(
            location, building.GetUnit()?.Transform.Rotation ?? Quaternion.Identity, building.GetData(), PlayerWallet.Get()!.GetAreaUnlockLevel(), building)
        && TTNetwork.ValidatePosition(building, building.GetData(), location);

    /// <summary>After <see cref="PlayerBaseConstructionManager.ConfirmConstruction"/>: the place holds.</summary>
    public void ConfirmBuildingPlacement()
    {
        if (SelectedBuilding == null)
            return;
        m_SelectedBuildingOriginalPosition = SelectedBuilding.GetPosition();
        BuildingAddOnBehaviour.EndMove(SelectedBuilding);
        SkirtManager.CreateSkirts();
    }

    /// <summary>Also saves who is posted at the base.</summary>
    public static void DoBuildingMove(PlayerBuilding building) => ServerInterface.Get()?.ReportBuildingMove(building);

    /// <summary>One pass at once, outside the frame.</summary>
    public void ForcePostLoadUpdate() => UpdateBuildingDrag();

    /// <summary>The player sees this place of the ground: it is on the screen, and no building stands in front of it.</summary>
    internal static bool IsInSight(Vector3 place)
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return true;
        Vector3 point = camera.ToScreen(place);
        return point.X >= 0 && point.X <= camera.PixelSize.X && point.Y >= 0 && point.Y <= camera.PixelSize.Y
            && ScreenBuildingCollision(new Vector2(point.X, point.Y)) == null;
    }

    internal void StartPlacement(PlayerBuilding building, Vector3 place)
    {
        LastValidPosition = place;
        SelectBuilding(building);
    }

    /// <summary>The scene object of a new building stands.</summary>
    internal void OnNewBuildingConstructed(PlayerBuilding building)
    {
        TTNetwork.ValidatePosition(building);
        BuildingAddOnBehaviour.ValidatePosition(building, snap: true);
        // What comes with new land was not chosen.
        if (building == SelectedBuilding)
            ShowPowerRelations(building, show: true);
        ShowSelectedBuildingFX();
        SkirtManager.CreateSkirts();
    }

    internal void OnConstructionCanceled()
    {
        if (SelectedBuilding == null)
            return;
        BuildingAddOnBehaviour.EndMove(SelectedBuilding);
        TTNetwork.EndMove(SelectedBuilding);
        SelectedBuilding = null;
        SkirtManager.CreateSkirts();
    }

    protected override void WhenCreated() => Instance = this;

    protected override void WhenEnabled()
    {
        GestureProcessor.AddTapEventHandler(OnTap);
        GestureProcessor.AddGestureEventHandler(OnGesture);
    }

    protected override void WhenDisabled()
    {
        GestureProcessor.RemoveTapEventHandler(OnTap);
        GestureProcessor.RemoveGestureEventHandler(OnGesture);
    }

    protected override void PostLoadUpdate() => UpdateBuildingDrag();

    private void OnTap(Vector2 screenPosition)
    {
        if (IsPlacing)
            return;
        if (ScreenBuildingCollision(screenPosition) is not { } building)
        {
            ClearBuildingSelection();
            UI.ScreenManager.Get().CloseScreen(UI.ScreenType.BuildingContext);
        }
        else if (building == SelectedBuilding)
        {
            if (Time.RealNow > m_SelectionTime + DOUBLE_TAP)
                ClearBuildingSelection();
        }
        else if (!building.GetData().m_Unselectable)
        {
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
            SelectBuilding(building);
        }
    }

    private void PutBack(PlayerBuilding building)
    {
        building.SetPosition(m_SelectedBuildingOriginalPosition);
        TTNetwork.ValidatePosition(building);
        BuildingAddOnBehaviour.ValidatePosition(building, snap: false);
        SkirtManager.CreateSkirts();
        TopDownCameraManager.SetLocked(false);
    }

    private static void HideSelection(PlayerBuilding building)
    {
        SkirtManager.CreateSkirts();
        ShowPowerRelations(building, show: false);
        SetColor(building, UnitSelection.HighlightColor.None);
        building.GetUnit()?.Get<WeaponRangeBehaviour>()?.HideRange();
    }

    /// <summary>How far a power building reaches, and from where the others get theirs.</summary>
    private static void ShowPowerRelations(PlayerBuilding building, bool show)
    {
        PowerServerBehaviour? server = building.GetUnit()?.Get<PowerServerBehaviour>();
        PowerAction2? client = building.GetUnit()?.GetProcessor().GetAction<PowerAction2>();
        if (show)
        {
            server?.ShowCircleFX();
            client?.ShowBeamFX();
        }
        else
        {
            server?.HideCircleFX();
            client?.HideBeamFX();
        }
    }

    private void SetColor(UnitSelection.HighlightColor color) => SetColor(SelectedBuilding, color);

    /// <summary>What stands in a store's slots is coloured with it.</summary>
    private static void SetColor(PlayerBuilding? building, UnitSelection.HighlightColor color)
    {
        if (building?.GetUnit() is { } unit)
            UnitSelection.SetColor(unit.Object, color);
    }

    /// <summary>The nearest building under a point of the screen.</summary>
    private static PlayerBuilding? ScreenBuildingCollision(Vector2 screenPosition)
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return null;
        Ray ray = camera.ScreenRay(screenPosition);
        PlayerBuilding? nearest = null;
        float best = float.MaxValue;
        foreach (PlayerBuilding building in PlayerData.GetPlayerBaseData().GetBuildings())
        {
            float distance = RayBuildingCollision(building, ray);
            if (distance >= 0 && distance < best)
                (nearest, best) = (building, distance);
        }

        return nearest;
    }

    /// <returns>-1 when it misses.</returns>
    private static float RayBuildingCollision(PlayerBuilding building, Ray ray)
    {
        if (building.GetUnit() is not { } unit)
            return -1;
        if (unit.GetCollider() is { } collider)
            return collider.Raycast(ray, RAY_LENGTH, out Vector3 point) ? Vector3.Distance(ray.Origin, point) : -1;
        Log.Error($"PlayerBase.SelectBuilding() {building.GetData().m_FullName} doesn't have a collider");
        return BraskUtil.UnitInRange(Util.RayToGround(ray), unit, 0) ? 0 : -1;
    }
}
