/*
 * Plays pointer gestures against the shared DragAndDrop and checks which callbacks arrive, and in
 * what order. Make builds a Thing that can act as both draggable and drop target, and its
 * callbacks append sentences to the one list m_Diary. A test registers targets, presses the
 * pointer, starts the drag in code, then moves or steps frames before it reads the diary.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

public sealed class DragAndDropTests : CanvasTest
{
    private readonly List<string> m_Diary = [];

    [Fact]
    public void Draggables_and_targets_are_notified_in_order()
    {
        Thing card = Make("Card", 0, 0, "unit"), near = Make("Near", 200, 0, "unit"), far = Make("Far", 320, 0, "unit", "hero"),
            locked = Make("Locked", 440, 0);
        Register(near, far, locked);
        Play(hand =>
        {
            hand.Move(new Vector2(50, 50));
            hand.Press();
        });
        DragAndDrop.Get().StartDragging(card);
        // A second start while Card is held must not take over: the later entries still name Card
        // as the dragged thing.
        DragAndDrop.Get().StartDragging(near);
        // Locked has no categories, so it shares none with Card's "unit".
        Assert.False(DragAndDrop.Get().IsDropTargetValid(locked));
        m_Diary.Clear();
        Play(hand =>
        {
            // Near covers x 200 to 300, Far 320 to 420 and Locked 440 to 540. With its centre on
            // the pointer, Card spans 180 to 280, then 330 to 430, then 370 to 470, where it
            // touches Locked too without Locked reporting an arrival.
            hand.Move(new Vector2(230, 50));
            hand.Move(new Vector2(380, 50));
            hand.Move(new Vector2(420, 50));
            hand.Release();
        });
        Frames();

        // The exit pair precedes the drop pair, and the target hears of the drop before the
        // draggable. The end then goes to the targets in order of registration, even to Locked,
        // and last to Card.
        Assert.Equal(
            [
                "Near hears Card come", "Card comes to Near",
                "Near hears Card go", "Card leaves Near", "Far hears Card come", "Card comes to Far",
                "Far hears Card go", "Card leaves Far", "Far gets Card", "Card lands on Far",
                "Near: end", "Far: end", "Locked: end", "Card: end",
            ],
            m_Diary);
        Assert.Null(DragAndDrop.Get().GetCurrentDraggable());
        Assert.Same(Root, card.Transform.Parent);
    }

    [Fact]
    public void An_item_destroyed_during_a_drag_is_dropped_nowhere_and_the_next_drag_works()
    {
        Thing card = Make("Card", 0, 0, "unit"), target = Make("Target", 0, 0, "unit"), next = Make("Next", 300, 0, "unit");
        Register(target);
        Play(hand =>
        {
            hand.Move(new Vector2(50, 50));
            hand.Press();
        });
        DragAndDrop.Get().StartDragging(card);
        // Target lies exactly under Card, so a drop that ignored the destruction would land there.
        World.DestroyNow(card.Object);
        Frames(2);
        Assert.DoesNotContain("Target gets Card", m_Diary);
        Assert.Contains("Card lands on nothing", m_Diary);
        DragAndDrop.Get().StartDragging(next);
        Assert.Same(next, DragAndDrop.Get().GetCurrentDraggable());
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_small_thing_reaches_a_large_target_with_its_edge_only()
    {
        Thing card = Make("Card", 0, 300, "unit"), wide = Make("Wide", 600, 0, "unit");
        ((RectTransform)wide.Transform).SizeDelta = new Vector2(500, 100);
        Register(wide);
        Play(hand => hand.Press());
        DragAndDrop.Get().StartDragging(card);
        // Wide is 500 across around x 650, so it covers 400 to 900: 330 is short of it, 880 is
        // inside but far from its centre.
        Play(hand => hand.Move(new Vector2(330, 50)));
        Assert.DoesNotContain("Card comes to Wide", m_Diary);
        Play(hand => hand.Move(new Vector2(880, 50)));
        Assert.Contains("Card comes to Wide", m_Diary);
    }

    private static void Register(params Thing[] targets)
    {
        foreach (Thing target in targets)
            DragAndDrop.Get().RegisterDropTarget(target);
    }

    private Thing Make(string name, float x, float y, params string[] categories)
    {
        // The pivot moves to the centre and the position by half of the 100 size, so the box still
        // covers x to x + 100.
        var thing = Box(Root, name, x, y, 100, 100).Object.Add<Thing>();
        ((RectTransform)thing.Transform).Pivot = new Vector2(.5f);
        ((RectTransform)thing.Transform).AnchoredPosition = new Vector2(x + 50, y + 50);
        thing.Diary = m_Diary;
        thing.Categories = categories;
        return thing;
    }

    /// <summary>A draggable and drop target that records its callbacks.</summary>
    private sealed class Thing : Behaviour, IDraggable, IDropTarget
    {
        public List<string> Diary { get; set; } = [];

        public string[] Categories { get; set; } = [];

        public void OnDragDropStart() => Diary.Add($"{Name}: start");

        public void OnDragDropEnd() => Diary.Add($"{Name}: end");

        /// <summary>
        /// Null stands for a drop on no target, so this cast must tolerate it, unlike the casts
        /// below.
        /// </summary>
        public void OnDrop(IDropTarget? dropTarget) => Diary.Add($"{Name} lands on {(dropTarget as Thing)?.Name ?? "nothing"}");

        public void OnDropTargetEnter(IDropTarget dropTarget) => Diary.Add($"{Name} comes to {((Thing)dropTarget).Name}");

        public void OnDropTargetExit(IDropTarget dropTarget) => Diary.Add($"{Name} leaves {((Thing)dropTarget).Name}");

        public void OnDrop(IDraggable draggable) => Diary.Add($"{Name} gets {((Thing)draggable).Name}");

        public void OnDraggableEnter(IDraggable draggable) => Diary.Add($"{Name} hears {((Thing)draggable).Name} come");

        public void OnDraggableExit(IDraggable draggable) => Diary.Add($"{Name} hears {((Thing)draggable).Name} go");

        public RectTransform GetRectTransform() => (RectTransform)Transform;

        public RectTransform GetDragParent() => (RectTransform)Transform.Parent!;

        public Canvas? GetCanvas() => GetRectTransform().Canvas;

        public IEnumerable<string> GetValidCategories() => Categories;
    }
}
