namespace Ironvale.Game;

/// <summary>Base class for the entries of the event hub's list.</summary>
public abstract class EventHubComponentWidget : LoadingClientBehaviour
{
    public EventComponent Component { get; private set; } = null!;

    /// <summary>True while it pays rewards.</summary>
    public virtual bool IsCollecting => false;

    public abstract bool CanShow(EventComponent component);

    public virtual void Show(EventComponent component) => Component = component;

    /// <summary>Grows to show everything, or shrinks to a line.</summary>
    public virtual void Lead(bool leads)
    {
    }
}
