namespace Ironvale.Engine;

/// <summary>
/// Calls the lifecycle hooks of one object's components to match their active and enabled flags. Hooks may change the flags again; every
/// step checks the current state, so the last change wins.
/// </summary>
internal sealed class Lifecycle(SceneObject owner)
{
    /// <summary>After a hierarchy or activation change: calls all creation hooks first, then the enable and disable hooks.</summary>
    public void RefreshTree()
    {
        bool alive = owner.Transform.Parent is { } parent ? parent.Object.ActiveInTree : owner.Scene != null;
        Mark(alive);
        Create();
        Switch();
    }

    /// <summary>Initializes a component that was added to an existing object.</summary>
    public void Initialize(Component component)
    {
        if (component is not Behaviour behaviour)
            return;
        if (owner.ActiveInTree)
            Create(behaviour);
        Refresh(behaviour);
    }

    /// <summary>Calls the hook that is due after a component was enabled or disabled.</summary>
    public void Refresh(Behaviour behaviour)
    {
        if (!behaviour.WasCreated || behaviour.IsRegistered == behaviour.IsRunning)
            return;
        if (behaviour.IsRunning)
            FrameScheduler.Enter(behaviour);
        else
            FrameScheduler.Leave(behaviour);
    }

    private void Mark(bool parentActive)
    {
        owner.ActiveInTree = parentActive && owner.Active && !owner.IsDestroyed;
        for (int i = 0; i < owner.Transform.ChildCount; i++)
            owner.Transform.Child(i).Object.Lifecycle.Mark(owner.ActiveInTree);
    }

    private void Create()
    {
        for (int i = 0; i < owner.Components.Count && owner.ActiveInTree;)
        {
            Component component = owner.Components[i];
            if (component is Behaviour behaviour)
                Create(behaviour);
            i = Next(owner.Components, i, component);
        }

        for (int i = 0; i < owner.Transform.ChildCount && owner.ActiveInTree;)
        {
            Transform child = owner.Transform.Child(i);
            child.Object.Lifecycle.Create();
            i = Next(owner.Transform.Children, i, child);
        }
    }

    /// <summary>
    /// Hooks may add, remove or move components and children. Iteration then restarts so that no item is skipped; items already handled are
    /// not called again.
    /// </summary>
    private static int Next<T>(IReadOnlyList<T> all, int place, T visited) where T : class =>
        place < all.Count && all[place] == visited ? place + 1 : 0;

    private static void Create(Behaviour behaviour)
    {
        if (behaviour.WasCreated || behaviour.IsDestroyed)
            return;
        behaviour.WasCreated = true;
        Guard.Call(behaviour, static b => b.WhenCreated());
    }

    private void Switch()
    {
        for (int i = 0; i < owner.Components.Count;)
        {
            Component component = owner.Components[i];
            if (component is Behaviour behaviour)
            {
                Refresh(behaviour);
                if (!owner.ActiveInTree)
                    behaviour.StopAll();
            }

            i = Next(owner.Components, i, component);
        }

        for (int i = 0; i < owner.Transform.ChildCount;)
        {
            Transform child = owner.Transform.Child(i);
            child.Object.Lifecycle.Switch();
            i = Next(owner.Transform.Children, i, child);
        }
    }

    /// <summary>Disables and then destroys the tree, parents first.</summary>
    public void Destroy()
    {
        if (owner.IsDestroyed)
            return;
        for (int i = 0; i < owner.Components.Count;)
        {
            Component component = owner.Components[i];
            DestroyComponent(component);
            i = Next(owner.Components, i, component);
        }

        for (int i = 0; i < owner.Transform.ChildCount;)
        {
            Transform child = owner.Transform.Child(i);
            child.Object.Lifecycle.Destroy();
            i = Next(owner.Transform.Children, i, child);
        }

        owner.ActiveInTree = false;
        owner.MarkDestroyed();
    }

    public static void DestroyComponent(Component component)
    {
        if (component.IsDestroyed || component is Behaviour { IsBeingDestroyed: true })
            return;
        if (component is Behaviour behaviour)
        {
            behaviour.IsBeingDestroyed = true;
            if (behaviour.IsRegistered)
                FrameScheduler.Leave(behaviour);
            behaviour.StopAll();
            if (behaviour.WasCreated)
                Guard.Call(behaviour, static b => b.WhenDestroyed());
            SingletonFields.Clear(behaviour);
        }

        component.MarkDestroyed();
    }
}
