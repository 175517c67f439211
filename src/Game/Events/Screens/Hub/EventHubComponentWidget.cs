namespace Ironvale.Game;

/// <summary>Base class for the entries of the event hub's list.</summary>
public abstract class EventHubComponentWidget : LoadingClientBehaviour
{
    public EventComponent Component { get; private set; } = null!;

    /// <summary>True while it pays rewards.</summary>
    public virtual bool IsCollecting => false;

    public abstract bool CanShow(EventComponent component);

    public virtual void Show(EventComponent component) => Component = component;
}
