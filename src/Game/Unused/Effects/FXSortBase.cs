/*
 * Reads each part's own sort order once in WhenStarted, then writes it back raised above the root
 * canvas, again at each enabling. Subclasses supply how an order is read and written for their
 * kind of part.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Keeps the parts of an effect sorted just above the screen they belong to.</summary>
/// <remarks>Unused: effects are drawn by the renderer's own order.</remarks>
public abstract class FXSortBase<T> : Behaviour
    where T : Component
{
    private const int ABOVE_CANVAS = 10;

    private Canvas? m_RootCanvas;
    private List<T> m_Renderers = [];
    /// <summary>
    /// Parallel to m_Renderers. Captured once, so repeated sorting doesn't add up: a part at 3
    /// under a canvas at 100 gets 113 each time.
    /// </summary>
    private List<int> m_SortOrder = [];

    protected abstract void SetSortOrder(T part, int order);

    protected abstract int GetSortOrder(T part);

    protected override void WhenStarted()
    {
        m_RootCanvas = Object.GetAbove<Screen>()?.GetCanvas() ?? Object.GetAbove<Canvas>();
        if (m_RootCanvas == null)
        {
            Log.Error($"{GetType().Name} {Name} No menu canvas found among the parents");
            return;
        }

        m_Renderers = Object.GetAllBelow<T>(inactive: true);
        m_SortOrder = m_Renderers.ConvertAll(part => GetSortOrder(part) + ABOVE_CANVAS);
        Sort();
    }

    /// <summary>
    /// Picks up a changed canvas order; before WhenStarted the list is empty and nothing happens.
    /// </summary>
    protected override void WhenEnabled() => Sort();

    private void Sort()
    {
        for (int i = 0; i < m_Renderers.Count && m_RootCanvas.Exists(); i++)
            SetSortOrder(m_Renderers[i], m_RootCanvas.SortingOrder + m_SortOrder[i]);
    }
}
