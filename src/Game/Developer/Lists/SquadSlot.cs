/*
 * Registers with DragAndDrop while enabled and shows the state of a drag by the sprite of its
 * frame: one for a possible target, one for a card right above it and one for rest. A drop copies
 * the card's portrait into the slot. Kind, Frame and Portrait are set by the creator after the
 * slot is added.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Accepts cards of its kind and lights up while one is being dragged.</summary>
internal sealed class SquadSlot : Behaviour, IDropTarget
{
    public string Kind { get; set; } = "";

    public Image? Frame { get; set; }

    public Image? Portrait { get; set; }

    public void OnDragDropStart() => Light(DragAndDrop.Get().IsDropTargetValid(this) ? "Card_Rare" : "Card_Empty");

    public void OnDragDropEnd() => Light("Card_Empty");

    /// <summary>
    /// Expects a SquadCard, the only draggable whose portrait it can read.
    /// </summary>
    public void OnDrop(IDraggable draggable)
    {
        Portrait!.Sprite = ((SquadCard)draggable).Portrait;
        // Hangs the portrait from the top of its window. At 174 it is taller than the window's
        // 136, so the mask cuts off the lower part and the head stays visible.
        Portrait.Rect.AnchorMin = Portrait.Rect.AnchorMax = Portrait.Rect.Pivot = new Vector2(.5f, 1);
        Portrait.Rect.AnchoredPosition = Vector2.Zero;
        Portrait.Rect.SizeDelta = new Vector2(116, 174);
    }

    public void OnDraggableEnter(IDraggable draggable) => Light("Card_Legendary");

    /// <summary>
    /// Goes back to the sprite of a possible target and not to the resting one, because the drag is
    /// still going on.
    /// </summary>
    public void OnDraggableExit(IDraggable draggable) => Light("Card_Rare");

    public RectTransform GetRectTransform() => (RectTransform)Transform;

    public IEnumerable<string> GetValidCategories() => [Kind];

    protected override void WhenEnabled() => DragAndDrop.Get().RegisterDropTarget(this);

    protected override void WhenDisabled() => DragAndDrop.Get().UnregisterDropTarget(this);

    private void Light(string sprite) => Frame!.Sprite = Sprites.Find(sprite);
}
