/*
 * Picks up the dragged object at the start of a drag and puts it back at the end. Lift records the
 * parent and sibling index, then moves the object under its drag parent and fills the gap with a
 * placeholder if there is one. LayDown reverses this from the recorded fields and resets them, so
 * the two must be called in pairs.
 */
namespace Ironvale.Game.UI;

/// <summary>The object that follows the pointer, and its placeholder.</summary>
public sealed partial class DragAndDrop
{
    private void Lift(IDraggable draggable)
    {
        if (draggable is IDuplicatable duplicatable)
            m_Duplicate = Take(duplicatable.GetDuplicate(), duplicatable.IsDuplicatePreIntantiated());
        // The duplicate is carried if there is one, and the draggable's own transform otherwise.
        m_DragTransform = (RectTransform?)m_Duplicate?.Transform ?? draggable.GetRectTransform();
        // Both values must be read before SetParent, which changes them.
        m_CachedDragTransformParent = m_DragTransform.Parent;
        m_CachedDragTransformSiblingIndex = m_DragTransform.SiblingIndex;
        m_DragTransform.SetParent(draggable.GetDragParent(), keepWorld: false);
        if (draggable is not IReplaceable replaceable)
            return;
        m_Replacement = Take(replaceable.GetReplacement(), replaceable.IsReplacementPreInstantiated());
        m_Replacement.Transform.SetParent(m_CachedDragTransformParent, keepWorld: false);
        m_Replacement.Transform.SiblingIndex = m_CachedDragTransformSiblingIndex;
    }

    private void LayDown(IDraggable draggable)
    {
        // Only temporary copies are destroyed; an object that the draggable supplied for direct
        // use survives.
        if (draggable is IDuplicatable duplicatable && !duplicatable.IsDuplicatePreIntantiated())
            World.Destroy(m_Duplicate);
        m_Duplicate = null;
        if (m_DragTransform.Exists())
        {
            m_DragTransform.SetParent(m_CachedDragTransformParent, keepWorld: false);
            m_DragTransform.SiblingIndex = m_CachedDragTransformSiblingIndex;
        }

        m_DragTransform = null;
        m_CachedDragTransformParent = null;
        m_CachedDragTransformSiblingIndex = -1;
        if (draggable is IReplaceable replaceable && !replaceable.IsReplacementPreInstantiated())
            World.Destroy(m_Replacement);
        m_Replacement = null;
    }

    private static SceneObject Take(SceneObject thing, bool isReady) => isReady ? thing : World.Copy(thing);
}
