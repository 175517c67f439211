using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Lets the player select buildings by tapping and move them by dragging.</summary>
public sealed partial class PlayerBaseMoveManager : BaseLoadingBehaviour
{
    private const float PAN_SPEED = 10;
    private const float RAY_LENGTH = 1000;

    /// <summary>A second tap within this many seconds does not undo the selection made by the first.</summary>
    private const float DOUBLE_TAP = .4f;

    /// <summary>The share of the window's height that the buttons and the HUD need below the building's front corner.</summary>
    private const float ROOM_BELOW = .29f;

    /// <summary>The same above the HUD's buttons in the lower corners, and how far from the window's middle these begin, in widths.</summary>
    private const float ROOM_ABOVE_CORNERS = .4f, HALF_MIDDLE = .13f;

    /// <summary>The part of a selected building that the view moves to, as a fraction of its height: its name must fit above it.</summary>
    private const float SELECTED_MIDDLE = .4f;

    /// <summary>The part of the window in which a building has room for its buttons, as shares from the lower left corner.</summary>
    private static readonly Rect s_Middle = new(.22f, .36f, .56f, .3f);

    /// <summary>Where the server has the selected building, and where it returns from an invalid position.</summary>
    private Vector3 m_ReportedPosition;
    private double m_SelectionTime;

    static PlayerBaseMoveManager() => Host.OnReset(static () =>
    {
        OnBuildingSelected = null;
        OnBuildingDeselected = null;
    });

    public static event Action<PlayerBuilding>? OnBuildingSelected;

    /// <summary>The argument is null if a placement was cancelled.</summary>
    public static event Action<PlayerBuilding?>? OnBuildingDeselected;

    public static PlayerBaseMoveManager? Instance
    {
        get => field.Exists() ? field : null;
        private set;
    }

    public PlayerBuilding? SelectedBuilding { get; private set; }

    /// <summary>Where a new building was first placed, or where the last drag began.</summary>
    public Vector3 LastValidPosition { get; private set; }

    private static bool IsPlacing => PlayerBaseConstructionManager.Instance is { ConstructionPending: true };

    /// <summary>Opens the building's context screen. The camera stays if there is room, because buttons that slide away are missed.</summary>
    public void SelectBuilding(PlayerBuilding? building)
    {
        bool isNew = building != SelectedBuilding;
        if (isNew)
            ClearBuildingSelection();
        SelectedBuilding = building;
        if (building == null)
            return;

        TTNetwork.StartMove(building);
        if (building.GetProductionPerHour() > 0)
            building.CollectProduction(force: false);
        if (!HasRoom(building))
            TopDownCameraManager.Pan(PlayerBase.FindHidden(building, SELECTED_MIDDLE), PAN_SPEED);
        UI.ScreenManager.Get().OpenScreen<BuildingContextScreen>(UI.ScreenType.BuildingContext)?.Initialize(building);
        if (isNew)
        {
            m_ReportedPosition = building.GetPosition();
            m_SelectionTime = Time.RealNow;
            ShowSelectedBuildingFX();
        }

        OnBuildingSelected?.Invoke(building);
    }

    /// <summary>A building in an invalid position is moved back; an actual move is reported to the server.</summary>
    public void ClearBuildingSelection()
    {
        if (SelectedBuilding is not { } building)
            return;
        if (!ValidateMove(building.GetPosition(), building))
            PutBack(building);
        UI.ScreenManager.Get().CloseScreen(UI.ScreenType.BuildingContext);
        SetDragState(DragState.None);
        BuildingAddOnBehaviour.EndMove(building);
        Report(building, hasNewWalls: TTNetwork.EndMove(building));
        if (IsPlacing)
            PlayerBaseConstructionManager.Instance!.CancelConstruction();
        else
            HideSelection(building);

        PlayerBuilding? left = SelectedBuilding;
        SelectedBuilding = null;
        ShowBuildGrid(false);
        OnBuildingDeselected?.Invoke(left);
    }

    /// <summary>Clears the selection without side effects.</summary>
    public void DeselectBuilding() => SelectedBuilding = null;

    public void ShowSelectedBuildingFX()
    {
        if (SelectedBuilding is not { IsOnShow: false } || SelectedBuilding.GetUnit() is not { } unit)
            return;
        SimpleScaleBehaviour.StartAnimation(unit.Object);
        SetColor(IsMisplaced(SelectedBuilding) ? UnitSelection.HighlightColor.Invalid : UnitSelection.HighlightColor.Selected);
        unit.Get<WeaponRangeBehaviour>()?.ShowRange();
    }

    /// <summary>The building stays selected.</summary>
    internal void HideSelectedBuildingFX(PlayerBuilding building)
    {
        if (building != SelectedBuilding || !building.IsOnShow)
            return;
        SetColor(UnitSelection.HighlightColor.None);
        building.GetUnit()?.Get<WeaponRangeBehaviour>()?.HideRange();
    }

    /// <summary>Whether the position is valid, including the rules for add-on slots and walls.</summary>
    public static bool ValidateMove(Vector3 location, PlayerBuilding building) =>
        BuildingAddOnBehaviour.ValidatePosition(building, building.GetData(), location, snap: false)
        && PlayerBaseConstructionManager.ValidateLocation(
            location, building.GetUnit()?.Transform.Rotation ?? Quaternion.Identity, building.GetData(), PlayerWallet.Get()!.GetAreaUnlockLevel(), building)
        && TTNetwork.ValidatePosition(building, building.GetData(), location);

    /// <summary>Finalizes the position after <see cref="PlayerBaseConstructionManager.ConfirmConstruction"/>.</summary>
    public void ConfirmBuildingPlacement()
    {
        if (SelectedBuilding == null)
            return;
        m_ReportedPosition = SelectedBuilding.GetPosition();
        BuildingAddOnBehaviour.EndMove(SelectedBuilding);
        SkirtManager.Get()?.CreateSkirts(forceBatch: true);
    }

    /// <summary>Also saves the garrisoned units.</summary>
    public static void DoBuildingMove(PlayerBuilding building) => ServerInterface.Get()?.ReportBuildingMove(building);

    /// <summary>Runs one update immediately.</summary>
    public void ForcePostLoadUpdate() => UpdateBuildingDrag();

    /// <summary>True if this ground position is on screen and not hidden by a building.</summary>
    internal static bool IsInSight(Vector3 place)
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return true;
        Vector3 point = camera.ToScreen(place);
        return point.X >= 0 && point.X <= camera.PixelSize.X && point.Y >= 0 && point.Y <= camera.PixelSize.Y
            && ScreenBuildingCollision(new Vector2(point.X, point.Y)) == null;
    }

    /// <summary>Returns the nearest building under a screen position.</summary>
    internal static PlayerBuilding? ScreenBuildingCollision(Vector2 screenPosition)
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return null;
        Ray ray = camera.ScreenRay(screenPosition);
        PlayerBuilding? nearest = null;
        float best = float.MaxValue;
        foreach (PlayerBuilding building in PlayerData.GetPlayerBaseData().GetBuildings())
        {
            float distance = RayBuildingCollision(building, ray);
            // The arrows around the selected building may lie over its neighbours, which still take the click.
            if (distance >= 0 && building == Instance?.SelectedBuilding && building.GetUnit()?.IsBodyHit(ray, RAY_LENGTH) == false)
                distance = RAY_LENGTH;
            if (distance >= 0 && distance < best)
            {
                nearest = building;
                best = distance;
            }
        }

        return nearest;
    }

    internal void StartPlacement(PlayerBuilding building, Vector3 place)
    {
        LastValidPosition = place;
        SelectBuilding(building);
    }

    /// <summary>Called when a new building's scene object has been spawned.</summary>
    internal void OnNewBuildingConstructed(PlayerBuilding building)
    {
        TTNetwork.ValidatePosition(building);
        BuildingAddOnBehaviour.ValidatePosition(building, snap: true);
        // Buildings that come with new land are not selected.
        if (building == SelectedBuilding)
            ShowPowerRelations(building, show: true);
        ShowSelectedBuildingFX();
        SkirtManager.Get()?.CreateSkirts(forceBatch: true);
    }

    internal void OnConstructionCanceled()
    {
        if (SelectedBuilding == null)
            return;
        BuildingAddOnBehaviour.EndMove(SelectedBuilding);
        TTNetwork.EndMove(SelectedBuilding);
        SelectedBuilding = null;
        ShowBuildGrid(false);
        UI.ScreenManager.Get().CloseScreen(UI.ScreenType.BuildingContext);
        SkirtManager.Get()?.CreateSkirts(forceBatch: false);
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

    protected override void PostLoadUpdate()
    {
        UpdateBuildingDrag();
        UpdatePointed();
    }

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

    /// <summary>A new building's position is part of its construction request.</summary>
    private void Report(PlayerBuilding building, bool hasNewWalls)
    {
        if (building.IsConstructionConfirmed() || IsPlacing || (!hasNewWalls && Util.VectorEqualsXZ(building.GetPosition(), m_ReportedPosition)))
            return;
        m_ReportedPosition = building.GetPosition();
        TTNetwork.WriteNetworkState();
        DoBuildingMove(building);
    }

    /// <summary>Validating a pump that nobody has moved would show the free slots.</summary>
    private bool IsMisplaced(PlayerBuilding building) =>
        building.GetPosition() != m_ReportedPosition && !ValidateMove(building.GetPosition(), building);

    private void PutBack(PlayerBuilding building)
    {
        building.SetPosition(m_ReportedPosition);
        TTNetwork.ValidatePosition(building);
        BuildingAddOnBehaviour.ValidatePosition(building, snap: false);
        SkirtManager.Get()?.CreateSkirts(forceBatch: false);
        TopDownCameraManager.SetLocked(false);
    }

    private static bool HasRoom(PlayerBuilding building)
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return false;
        Vector3 middle = building.GetPosition(), view = camera.Transform.Forward;
        float half = building.GetData().m_GridSize / 2f;
        Vector3 front = middle - new Vector3(MathF.CopySign(half, view.X), 0, MathF.CopySign(half, view.Z)), point = camera.ToScreen(middle);
        Vector2 place = new Vector2(point.X, point.Y) / camera.PixelSize;
        float below = MathF.Abs(place.X - .5f) > HALF_MIDDLE ? ROOM_ABOVE_CORNERS : ROOM_BELOW;
        return s_Middle.Contains(place) && camera.ToScreen(front).Y > below * camera.PixelSize.Y;
    }

    private static void HideSelection(PlayerBuilding building)
    {
        SkirtManager.Get()?.CreateSkirts(forceBatch: true);
        ShowPowerRelations(building, show: false);
        SetColor(building, UnitSelection.HighlightColor.None);
        building.GetUnit()?.Get<WeaponRangeBehaviour>()?.HideRange();
    }

    /// <summary>Shows a power building's range, or the power sources of any other building.</summary>
    private static void ShowPowerRelations(PlayerBuilding building, bool show)
    {
        PowerServerBehaviour? server = building.GetUnit()?.Get<PowerServerBehaviour>();
        PowerAction2? client = building.GetUnit()?.GetProcessor().GetAction<PowerAction2>();
        if (show)
        {
            PowerServerBehaviour.ConnectAll();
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

    /// <summary>Add-ons are highlighted with their storage building.</summary>
    private static void SetColor(PlayerBuilding? building, UnitSelection.HighlightColor color)
    {
        if (building?.GetUnit() is { } unit)
            UnitSelection.SetColor(unit.Object, color);
    }

    /// <returns>-1 if the ray misses.</returns>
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
