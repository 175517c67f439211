/*
 * Runs a drag from StartDragging through a pass on each frame to EndDrag, which follows when the
 * pointer is released or the carried object vanishes. Each pass moves the object, looks for the
 * nearest valid target that it touches and reports enter and exit when that target changes.
 * Registered targets outlive a drag, while the current ones are the subset that accepts the
 * present object. Registrations during a drag are queued and take effect on the next frame.
 */
namespace Ironvale.Game.UI;

/// <summary>Drags one object at a time, and notifies it and all drop targets.</summary>
public sealed partial class DragAndDrop : Behaviour
{
    private static DragAndDrop? s_Instance;

    private readonly HashSet<IDropTarget> m_RegisteredDropTargets = [];
    private readonly HashSet<IDropTarget> m_CurrentDropTargets = [];
    private readonly HashSet<IDropTarget> m_DropTargetsToAdd = [];
    private readonly HashSet<IDropTarget> m_DropTargetsToRemove = [];
    private IDraggable? m_Draggable;
    private SceneObject? m_Replacement;
    private SceneObject? m_Duplicate;
    private RectTransform? m_DragTransform;
    private Transform? m_CachedDragTransformParent;
    private int m_CachedDragTransformSiblingIndex = -1;
    private IDropTarget? m_CurrentDropTarget;

    /// <summary>
    /// Creates the single instance on first use, and again if the previous one no longer exists.
    /// </summary>
    public static DragAndDrop Get()
    {
        if (s_Instance.Exists())
            return s_Instance;
        SceneObject home = World.Create("DragAndDrop");
        home.KeepAcrossScenes();
        return s_Instance = home.Add<DragAndDrop>();
    }

    public void RegisterDropTarget(IDropTarget dropTarget)
    {
        // The permanent set changes at once, but the set being searched changes only in EachFrame,
        // so it isn't altered in the middle of a search.
        m_RegisteredDropTargets.Add(dropTarget);
        if (m_Draggable != null)
            m_DropTargetsToAdd.Add(dropTarget);
    }

    public void UnregisterDropTarget(IDropTarget dropTarget)
    {
        m_RegisteredDropTargets.Remove(dropTarget);
        if (m_Draggable != null)
            m_DropTargetsToRemove.Add(dropTarget);
    }

    public IDraggable? GetCurrentDraggable() => m_Draggable;

    /// <summary>True if the dragged object can be dropped there.</summary>
    public bool IsDropTargetValid(IDropTarget? dropTarget) =>
        dropTarget != null && m_Draggable != null && dropTarget.GetValidCategories().Intersect(m_Draggable.GetValidCategories(), StringComparer.Ordinal).Any();

    public void StartDragging(IDraggable? draggable)
    {
        if (draggable == null)
        {
            Log.Warning("Tried to start dragging with a null draggable");
            return;
        }

        if (m_Draggable != null)
        {
            Log.Warning("Tried to start dragging while another object is already being dragged");
            return;
        }

        // Must be set before the targets are filtered, because IsDropTargetValid reads it. Targets
        // that register from a start callback are also queued because of it.
        m_Draggable = draggable;
        Lift(draggable);
        m_CurrentDropTargets.UnionWith(m_RegisteredDropTargets.Where(IsDropTargetValid));
        // Iterates over a copy, since a callback may register or unregister targets, which would
        // break the enumeration of the set itself.
        foreach (IDropTarget target in m_RegisteredDropTargets.ToArray())
            target.OnDragDropStart();
        draggable.OnDragDropStart();
        PerformDrag(draggable, m_DragTransform!);
    }

    protected override void EachFrame()
    {
        if (m_Draggable == null)
            return;
        if (!m_DragTransform.Exists() || !m_DragTransform.Object.ActiveInTree)
        {
            EndDrag(m_Draggable, isDropped: false);
            return;
        }

        m_CurrentDropTargets.UnionWith(m_DropTargetsToAdd.Where(IsDropTargetValid));
        m_DropTargetsToAdd.Clear();
        // Removals come after additions, so a target that registered and left again since the last
        // frame isn't kept.
        m_CurrentDropTargets.ExceptWith(m_DropTargetsToRemove);
        m_DropTargetsToRemove.Clear();
        // On release the object isn't moved again; it is dropped on the target that the last pass
        // found.
        if (Pointer.Held)
            PerformDrag(m_Draggable, m_DragTransform);
        else
            EndDrag(m_Draggable, isDropped: true);
    }

    /// <summary>Also runs while the pointer rests, because targets may scroll, appear and disappear.</summary>
    private void PerformDrag(IDraggable draggable, RectTransform rect)
    {
        rect.Position = GetDragPosition(draggable, rect);
        IDropTarget? found = GetClosestDropTarget(rect);
        if (found == m_CurrentDropTarget)
            return;
        // Must run before the field is overwritten, because it takes the target to leave from
        // there.
        Leave(draggable);
        m_CurrentDropTarget = found;
        if (found == null)
            return;
        found.OnDraggableEnter(draggable);
        draggable.OnDropTargetEnter(found);
    }

    /// <summary>
    /// On an overlay canvas the pointer's screen position is used directly. Other canvases need a
    /// world point; without a canvas or such a point, the screen position serves as well.
    /// </summary>
    private static Vector3 GetDragPosition(IDraggable draggable, RectTransform rect) =>
        draggable.GetCanvas() is { Mode: not CanvasMode.Overlay } && rect.ToWorld(Pointer.Position) is { } point ? point : new Vector3(Pointer.Position, 0);

    /// <summary>
    /// Compares squared distances between the positions, which gives the same order as real
    /// distances. On a tie the target found first stays, and the result is null if nothing touches.
    /// </summary>
    private IDropTarget? GetClosestDropTarget(RectTransform rect)
    {
        IDropTarget? closest = null;
        float nearest = float.MaxValue;
        Rect carried = rect.ScreenRect;
        foreach (IDropTarget target in m_CurrentDropTargets)
        {
            RectTransform place = target.GetRectTransform();
            float distance = Vector3.DistanceSquared(place.Position, rect.Position);
            if (distance >= nearest || !Touch(carried, place.ScreenRect))
                continue;
            nearest = distance;
            closest = target;
        }

        return closest;
    }

    private static bool Touch(in Rect one, in Rect other)
    {
        // Compares doubled centre distances with the summed sizes to avoid halving. Widths of 100
        // and 60 touch up to 80 apart, as 160 <= 160; shared edges count.
        Vector2 way = Vector2.Abs(one.Center - other.Center) * 2, room = one.Size + other.Size;
        return way.X <= room.X && way.Y <= room.Y;
    }

    private void Leave(IDraggable draggable)
    {
        if (m_CurrentDropTarget is not { } left)
            return;
        left.OnDraggableExit(draggable);
        draggable.OnDropTargetExit(left);
    }

    /// <summary>Leaves the state clean for the next drag even if a listener throws.</summary>
    /// <param name="isDropped">False if the object vanished during the drag, alone or with its page; it is then dropped nowhere.</param>
    private void EndDrag(IDraggable draggable, bool isDropped)
    {
        try
        {
            Notify(draggable, isDropped ? m_CurrentDropTarget : null);
        }
        finally
        {
            // Stays set during the notifications, so listeners can still query the object, and a
            // new drag started by one of them is refused.
            m_Draggable = null;
            LayDown(draggable);
            m_CurrentDropTarget = null;
            m_CurrentDropTargets.Clear();
            m_DropTargetsToAdd.Clear();
            m_DropTargetsToRemove.Clear();
        }
    }

    private void Notify(IDraggable draggable, IDropTarget? target)
    {
        // Uses the current target rather than the parameter, so a target is also left when the
        // object vanished and target is null. Listeners thus get exit, then drop, then end.
        Leave(draggable);
        target?.OnDrop(draggable);
        draggable.OnDrop(target);
        foreach (IDropTarget registered in m_RegisteredDropTargets.ToArray())
            registered.OnDragDropEnd();
        draggable.OnDragDropEnd();
    }
}
