/*
 * Runs the preview of a drop while the card is dragged or the pointer hovers over the field. The
 * first UpdatePreview begins it, and each call looks for a hero's ride, tests the point and moves
 * marker and label. EndPreview clears it on deselection, at the end of a drag, or when the pointer
 * leaves the field without dragging. m_Ride links preview and deployment: CheckDrop and OnUse read
 * the vehicle that the last preview found, so a hero boards only if it is still set when the card
 * is used.
 */
namespace Ironvale.Game.UI;

/// <summary>Choosing the drop point: the see-through squad, its label and the vehicle a hero would board.</summary>
public sealed partial class UnitSpawningPanel
{
    private const float LABEL_ABOVE_POINTER = 160;
    private const float LABEL_ABOVE_UNIT = 1;
    private const float LABEL_ABOVE_VEHICLE = 6;

    private readonly UnitPlacementMarker m_UnitPlaceMarker = new();
    private Transform? m_SpawnMarker;
    private Unit? m_Ride;
    private bool m_IsPreviewing;

    [Authored] private Template? m_DropInVehiclePrefab;
    [Authored] private Template? m_WeaponRangePrefab;

    protected override void OnSelected(bool selected)
    {
        m_FrameSummoning.Object.Active = selected;
        if (selected && m_UnitData != null)
        {
            PlayButtonSound(AudioManager.ButtonType.TOGGLE);
            DeployZoneManager.Get()?.ShadeDeployZone(m_UnitData.m_DeployElement, m_Tunables.DeepStrike);
            return;
        }

        EndPreview();
        DeployZoneManager.Get()?.HideDeployZones();
    }

    protected override void OnDragStarted()
    {
        base.OnDragStarted();
        PlayButtonSound(AudioManager.ButtonType.DRAG_START);
        UpdatePreview();
    }

    protected override void OnDragging() => UpdatePreview();

    protected override void OnDragEnded()
    {
        base.OnDragEnded();
        PlayButtonSound(AudioManager.ButtonType.DRAG_END);
        // With no squad on the field m_IsDead is true, so a drag that deployed nothing doesn't
        // give the key.
        if (!m_IsDead && m_UnitData?.m_DeployElement == MovementElement.Sea)
            GiveSeaDeploymentKey();
        EndPreview();
    }

    protected override void OnRefused()
    {
        if (m_UnitData == null)
            return;
        base.OnRefused();
        ActionPoints.Get()?.ShowShortage();
    }

    protected override string GetObstacle() => "Text_Battle_TooDear";

    /// <summary>The tip about deploying boats is not needed once the player has deployed one.</summary>
    private static void GiveSeaDeploymentKey()
    {
        const int KEY = (int)TutorialKey.TipDeployUnit;
        if (TutorialManager.InProgress(TutorialKey.BigBattle) || PlayerWallet.Get() is not { } wallet || wallet.HasKey(KEY))
            return;
        wallet.AddKey(KEY);
        ServerInterface.GiveKey(KEY, 1, removeAssociatedCurrencyModifiers: false);
    }

    /// <summary>
    /// Writes the seat only on success; otherwise the caller's point is kept. A vehicle without a
    /// free attach point counts as no ride.
    /// </summary>
    private static Unit? FindRide(Vector3 point, ref Vector3 seat)
    {
        if (RideAlongPassive.FindRide(Team.Attacker, point) is not { } vehicle || !RideAlongPassive.GetFreeAttachPoint(vehicle, out var attachPoint))
            return null;
        seat = attachPoint.m_Parent.Position;
        return vehicle;
    }

    /// <summary>Snaps the point to the grid, or explains the refusal. A hero may board a vehicle wherever that is.</summary>
    private bool CheckDrop(SoldierData data, ref Vector3 point)
    {
        if (DeployZoneManager.Get()!.CheckDropZone(point, data, out Vector3 gridCenter))
        {
            point = gridCenter;
        }
        else if (!m_Ride.Exists())
        {
            RefuseGround(data, point);
            Face.Refuse();
            return false;
        }

        // Also reached when the zone refuses the point but a ride exists; the point then stays
        // unsnapped.
        return true;
    }

    /// <summary>A mouse points before it presses, so a card chosen by a click shows its squad right away.</summary>
    private void UpdateHoverPreview()
    {
        if (IsHoveringField)
            UpdatePreview();
        else if (GetState() != AssignTargetUIState.Dragging)
            EndPreview();
    }

    private void UpdatePreview()
    {
        if (m_UnitData == null)
            return;
        if (!m_IsPreviewing)
            BeginPreview(m_UnitData);
        Vector3 point = GetWorldPosition(), markerPoint = point;
        if (m_UnitData.m_Class == SoldierClass.Hero)
            SetRide(FindRide(point, ref markerPoint));
        // With a ride the zone test is skipped, so markerPoint keeps the seat from FindRide;
        // otherwise UpdateDropZone overwrites it.
        bool isValid = m_Ride != null || DeployZoneManager.Get()!.UpdateDropZone(point, m_UnitData, out markerPoint);
        ShowBlocked(!isValid || !CanDropAt(point));
        if (!m_SpawnMarker.Exists())
            return;
        m_SpawnMarker.Position = m_Ride != null ? markerPoint : HeightManager.AdjustPosition(markerPoint);
        PlaceLabel(m_SpawnMarker, m_UnitData);
    }

    private void BeginPreview(SoldierData data)
    {
        m_IsPreviewing = true;
        m_SpawnName.ShowCard(data);
        m_SpawnName.Place(Pointer.Position, LABEL_ABOVE_POINTER);
        SpawnMarker();
    }

    private void EndPreview()
    {
        if (!m_IsPreviewing)
            return;
        m_IsPreviewing = false;
        m_Ride = null;
        RemoveMarker();
        m_SpawnName.Hide();
    }

    private void SetRide(Unit? ride)
    {
        // From no ride to a vehicle, or back, the marker must be replaced. From one vehicle to the
        // next the same copy is just moved.
        bool changesMarker = (ride == null) != (m_Ride == null);
        m_Ride = ride;
        if (changesMarker)
            SpawnMarker();
    }

    /// <summary>
    /// Leaves m_SpawnMarker null if the model isn't loaded or the vehicle prefab isn't set;
    /// UpdatePreview then returns before it moves the label, which stays where it was last put.
    /// </summary>
    private void SpawnMarker()
    {
        RemoveMarker();
        Vector3 point = GetWorldPosition();
        int id = m_Tunables.TunableID;
        int count = m_Tunables.Instances;
        float range = m_Tunables.AtkRng;
        if (m_Ride == null)
            m_SpawnMarker = m_UnitPlaceMarker.Instantiate(id, m_Rank, count, point, m_WeaponRangePrefab, range);
        else if (m_DropInVehiclePrefab != null)
            m_SpawnMarker = World.Copy(m_DropInVehiclePrefab, point, Quaternion.Identity).Transform;
    }

    private void RemoveMarker()
    {
        // The marker has one of two owners: a squad belongs to m_UnitPlaceMarker, whose lists must
        // be cleared with it, while a vehicle is a plain copy destroyed here.
        if (m_UnitPlaceMarker.HasInstance())
            m_UnitPlaceMarker.Destroy();
        else
            World.Destroy(m_SpawnMarker?.Object);
        m_SpawnMarker = null;
    }

    private void ShowBlocked(bool blocked)
    {
        m_SpawnName.SetBlocked(blocked);
        // While a vehicle is marked, m_UnitPlaceMarker is empty and these calls change nothing, so
        // the label alone shows the refusal.
        if (blocked)
            m_UnitPlaceMarker.InvalidColor();
        else
            m_UnitPlaceMarker.RestoreColor();
    }

    private void PlaceLabel(Transform marker, SoldierData data)
    {
        // The motion root is null when a vehicle is marked. A unit with a vertical extent of 2
        // gets its label 2 + 1 = 3 above the root, a vehicle 6 above its position.
        Vector3 top = m_UnitPlaceMarker.GetMotionRoot() is { } root
            ? root.Position + (Vector3.UnitY * (UnitLoader.Get()!.GetExtents(data.GetID()).Y + LABEL_ABOVE_UNIT))
            : marker.Position + (Vector3.UnitY * LABEL_ABOVE_VEHICLE);
        if (BraskUtil.GetMainCamera()?.ToScreen(top) is { } pixel)
            m_SpawnName.Place(new Vector2(pixel.X, pixel.Y));
    }
}
