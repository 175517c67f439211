namespace Ironvale.Game;

/// <summary>An entry of the event hub for one kind of component.</summary>
public abstract class EventHubComponentWidget<T> : EventHubComponentWidget
    where T : EventComponent
{
    public sealed override bool CanShow(EventComponent component) => component is T;

    public sealed override void Show(EventComponent component)
    {
        base.Show(component);
        Setup((T)component);
    }

    public virtual void Setup(T component)
    {
    }
}
