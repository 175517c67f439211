using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>The slots around a storage building. Producers of its currency can only be placed in them.</summary>
public sealed partial class BuildingAddOnBehaviour : Behaviour
{
    /// <summary>Distance within which a building snaps to a slot.</summary>
    private const float SNAP_RADIUS = 2.1f;

    private const float SLOT_RADIUS = 0.1f;

    /// <summary>Outside a slot, a building turns its back to an owner that is nearer than this.</summary>
    private const float FACING_RADIUS = 15;

    /// <summary>The slots' directions from their owner.</summary>
    private static readonly Vector3[] s_Offsets = [Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitZ];

    private readonly Unit?[] m_AddOns = new Unit?[3];
    private readonly SceneObject?[] m_Guides = new SceneObject?[3];
    private Unit? m_Unit;

    /// <summary>The kind of building that the slots accept.</summary>
    [Authored] private UnitID m_AddOnCoreID = new();

    /// <summary>Marks a free slot while such a building is placed.</summary>
    [Authored] private Template? m_AddOnGuide;

    static BuildingAddOnBehaviour() => Host.OnReset(static () => OnBuildingAttached = null);

    /// <summary>Raised with the slots' owner and the building that was attached.</summary>
    public static event Action<BuildingAddOnBehaviour, Unit>? OnBuildingAttached;

    private BuildingData AddOnRow => DBManager.Tables.Buildings.GetValues().First(Takes);

    private static IEnumerable<BuildingAddOnBehaviour> Owners =>
        BuildingUnit.GetAllOnScreen().Select(static building => building.Get<BuildingAddOnBehaviour>()).OfType<BuildingAddOnBehaviour>();

    /// <summary>Attaches a building to the nearest slot in range, if any, and shows the free slots.</summary>
    /// <param name="building">The building being placed or moved.</param>
    /// <param name="snap">Snap from a greater distance.</param>
    /// <returns>True if its position is valid.</returns>
    public static bool ValidatePosition(PlayerBuilding building, bool snap) => ValidatePosition(building, building.GetData(), building.GetPosition(), snap);

    /// <inheritdoc cref="ValidatePosition(PlayerBuilding, bool)"/>
    public static bool ValidatePosition(PlayerBuilding? selected, BuildingData row, Vector3 position, bool snap)
    {
        if (!AddOnSlots.NeedsSlot(DBManager.Tables, row))
            return true;
        if (selected == null)
            return Owners.Any(owner => owner.CanAttachAddOn(row, position, snap));
        bool attached = false;
        foreach (BuildingAddOnBehaviour owner in Owners)
        {
            owner.UpdateSlots();
            attached = attached || (selected.GetUnit() is { } unit && owner.AttachAddOn(unit, position, snap));
            owner.ShowGuides(row);
        }

        if (!attached)
            selected.GetUnit()?.Transform.Rotation = GetRotationNear(selected.GetPosition());
        return attached;
    }

    /// <summary>A released building stays in its current slot.</summary>
    public static void EndMove(PlayerBuilding selected)
    {
        if (selected.GetProductionPerHour() < 1)
            return;
        bool attached = selected.IsDestroyed();
        foreach (BuildingAddOnBehaviour owner in Owners)
        {
            owner.UpdateSlots();
            attached = attached || (selected.GetUnit() is { } unit && owner.AttachAddOn(unit, selected.GetPosition(), snap: false));
            owner.HideGuides();
        }

        if (!attached)
            selected.GetUnit()?.Transform.Rotation = Quaternion.Identity;
    }

    /// <summary>A building keeps its slot when it gets a new scene object.</summary>
    public static void Replace(Unit old, Unit next)
    {
        foreach (BuildingAddOnBehaviour owner in Owners)
        {
            if (Array.IndexOf(owner.m_AddOns, old) is >= 0 and var slot)
            {
                owner.m_AddOns[slot] = next;
                next.Transform.Rotation = GetRotation(slot);
            }
        }
    }

    /// <summary>The name of the storage building beside which a producer must be placed; null for other buildings.</summary>
    public static string? FindOwnerName(BuildingData row) =>
        (Owners.FirstOrDefault(owner => owner.Takes(row))?.m_Unit?.GetData() as BuildingData)?.GetTextName();

    public static bool HasFreeSlot(BuildingData row) => Owners.Any(owner => owner.Takes(row) && owner.FreeSlots().Any());

    /// <summary>Finds the free slot nearest to a point. Those that their owner would hide from the camera come last.</summary>
    public static bool FindValidPlacement(BuildingData row, Vector3 search, out Vector3 valid)
    {
        Vector3 view = BraskUtil.GetMainCamera()?.Transform.Forward ?? Vector3.Zero;
        Vector3[] free =
        [
            .. from owner in Owners
               where owner.Takes(row)
               from slot in owner.FreeSlots()
               where PlayerBaseConstructionManager.ValidateLocation(slot, Quaternion.Identity, row, BaseLand.MaxAreaLevel)
                   && !TTNetwork.CheckCollisions(slot, row.GetDimensions())
               orderby Vector3.Dot(slot - owner.Transform.Position, view) > 0, Util.SqrDistanceXZ(slot, search)
               select slot,
        ];
        valid = free.FirstOrDefault();
        return free.Length > 0;
    }

    /// <summary>The land that add-ons still to be built will need. Buildings aren't offered a place there.</summary>
    public static Footprint[] GetReservedLand() =>
        [.. Owners.SelectMany(static owner => owner.FreeSlots().Select(slot => Footprint.Of(owner.AddOnRow, slot.X, slot.Z)))];

    /// <summary>Snaps a dragged building to a slot; slots lie between grid cells.</summary>
    public static Vector3 SnapToSlot(PlayerBuilding building, Vector3 position)
    {
        if (!AddOnSlots.NeedsSlot(DBManager.Tables, building.GetData()))
            return position;
        foreach (BuildingAddOnBehaviour owner in Owners.Where(owner => owner.Takes(building.GetData())))
        {
            for (int i = 0; i < owner.m_AddOns.Length; i++)
            {
                if ((owner.IsFree(i) || owner.m_AddOns[i] == building.GetUnit()) && owner.CheckSlot(i, position, snap: true))
                    return owner.GetAttachPoint(i);
            }
        }

        return position;
    }

    /// <summary>Faces a building away from the owner of a slot. Unrotated, buildings face south.</summary>
    public static Quaternion GetRotation(int index) => Maths.Euler(0, 180 - index * 90, 0);

    public void InitializeMSG(Unit unit) => m_Unit = unit;

    /// <summary>Indexed by slot; a free one holds null or a building that is gone.</summary>
    public IReadOnlyList<Unit?> GetBuildings() => m_AddOns;

    public bool IsAttached(Unit building) => m_AddOns.Contains(building);

    public Vector3 GetAttachPoint(int index)
    {
        Vector3 owner = Transform.Position;
        (float x, float z) = AddOnSlots.GetSlots(new PlacedBuilding((BuildingData)m_Unit!.GetData()!, owner.X, owner.Z)).ElementAt(index);
        return new Vector3(x, owner.Y, z);
    }

    public bool CanAttachAddOn(BuildingData row, Vector3 position, bool snap) => Takes(row) && FindSlot(position, snap) >= 0;

    public bool AttachAddOn(Unit building, Vector3 position, bool snap)
    {
        if (building.GetData() is not BuildingData row || !Takes(row))
            return false;
        if (IsAttached(building))
            return true;
        int slot = FindSlot(position, snap);
        if (slot < 0)
            return false;
        m_AddOns[slot] = building;
        building.Transform.Position = GetAttachPoint(slot);
        building.Transform.Rotation = GetRotation(slot);
        if (Modes.InBattleOrReplay)
            Merge(building);
        OnBuildingAttached?.Invoke(this, building);
        return true;
    }

    protected override void WhenStarted()
    {
        foreach (BuildingUnit building in BuildingUnit.GetAllOnScreen())
            AttachAddOn(building, building.GetGridPosition(), snap: true);
    }

    private static Quaternion GetRotationNear(Vector3 position)
    {
        Vector3? nearest = Owners.MinBy(owner => Util.SqrDistanceXZ(owner.Transform.Position, position))?.Transform.Position;
        return nearest is { } from && Util.SqrDistanceXZ(from, position) < FACING_RADIUS * FACING_RADIUS
            ? GetRotation(s_Offsets.Index().MaxBy(slot => Vector3.Dot(slot.Item, position - from)).Index)
            : Quaternion.Identity;
    }

    private bool Takes(BuildingData row) => m_Unit != null && row.m_CoreID == m_AddOnCoreID.GetID();

    private bool CheckSlot(int index, Vector3 position, bool snap)
    {
        float radius = snap ? SNAP_RADIUS : SLOT_RADIUS;
        return Util.SqrDistanceXZ(GetAttachPoint(index), position) <= radius * radius;
    }

    /// <summary>A cancelled building disappears only after its move has ended, so its slot still refers to it.</summary>
    private bool IsFree(int slot) => !m_AddOns[slot].Exists();

    private IEnumerable<Vector3> FreeSlots() => Enumerable.Range(0, m_AddOns.Length).Where(IsFree).Select(GetAttachPoint);

    /// <returns>The free slot in range, or -1.</returns>
    private int FindSlot(Vector3 position, bool snap) =>
        Enumerable.Range(0, m_AddOns.Length).FirstOrDefault(i => IsFree(i) && CheckSlot(i, position, snap), -1);

    /// <summary>Frees the slots of buildings that have moved away.</summary>
    private void UpdateSlots()
    {
        for (int i = 0; i < m_AddOns.Length; i++)
        {
            if (m_AddOns[i] is { } addOn && (!addOn.Exists() || !CheckSlot(i, addOn.Transform.Position, snap: false)))
                m_AddOns[i] = null;
        }
    }

    private void ShowGuides(BuildingData row)
    {
        for (int i = 0; i < m_Guides.Length; i++)
        {
            bool isFree = Takes(row) && IsFree(i);
            if (isFree == m_Guides[i].Exists() || m_AddOnGuide == null)
                continue;
            World.Destroy(m_Guides[i]);
            m_Guides[i] = isFree ? World.Copy(m_AddOnGuide, GetAttachPoint(i), GetRotation(i), Transform) : null;
        }
    }

    private void HideGuides()
    {
        foreach (SceneObject? guide in m_Guides)
            World.Destroy(guide);
        Array.Clear(m_Guides);
    }
}
