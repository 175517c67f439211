using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Animated scrolling for scroll views, and rows for lists that are too short to be virtualized.</summary>
public static class ScrollRectExtensions
{
    public static bool IsDragging(this ScrollView self) => self.Dragging;

    public static T AddRow<T>(this ScrollView self, T prefab)
        where T : Component =>
        World.Copy(prefab, self.Content);

    /// <summary>Also empties the list. The rows leave the layout at once, although they are destroyed at the end of the frame.</summary>
    public static void DestroyRows<T>(this List<T> rows)
        where T : Component
    {
        foreach (T row in rows)
        {
            row.Object.Active = false;
            World.Destroy(row.Object);
        }

        rows.Clear();
    }

    /// <param name="self">If it can't scroll in this direction, nothing happens and the callback is never called.</param>
    /// <param name="normalizedPosition">1 is the top.</param>
    /// <param name="speed">Fraction of the full range per second of game time.</param>
    /// <param name="onComplete">Called on arrival.</param>
    public static void ScrollToVertical(this ScrollView? self, float normalizedPosition, float speed, Action? onComplete = null)
    {
        if (self is { Vertical: true })
            new VerticalScroller(self, normalizedPosition, speed, onComplete).Start();
    }

    /// <summary>Like <see cref="ScrollToVertical"/>; 0 is the left end.</summary>
    public static void ScrollToHorizontal(this ScrollView? self, float normalizedPosition, float speed, Action? onComplete = null)
    {
        if (self is { Horizontal: true })
            new HorizontalScroller(self, normalizedPosition, speed, onComplete).Start();
    }

    /// <summary>Advances each frame until it arrives or its scroll view is destroyed.</summary>
    private abstract class Scroller(ScrollView view, float target, float speed, Action? onComplete)
    {
        protected ScrollView View => view;

        protected abstract float Position { get; set; }

        public void Start() => UpdateBehaviour.Get().Add(Step);

        private void Step()
        {
            if (!view.Exists())
            {
                UpdateBehaviour.Get().Remove(Step);
                return;
            }

            float next = Maths.MoveTowards(Position, target, speed * Time.Step);
            Position = next;
            if (next != target)
                return;
            UpdateBehaviour.Get().Remove(Step);
            onComplete?.Invoke();
        }
    }

    private sealed class VerticalScroller(ScrollView view, float target, float speed, Action? onComplete) : Scroller(view, target, speed, onComplete)
    {
        protected override float Position
        {
            get => View.Position.Y;
            set => View.Position = View.Position with { Y = value };
        }
    }

    private sealed class HorizontalScroller(ScrollView view, float target, float speed, Action? onComplete) : Scroller(view, target, speed, onComplete)
    {
        protected override float Position
        {
            get => View.Position.X;
            set => View.Position = View.Position with { X = value };
        }
    }
}
