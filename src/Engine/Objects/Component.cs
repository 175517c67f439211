namespace Ironvale.Engine;

/// <summary>A part of a scene object.</summary>
public abstract class Component : EngineObject
{
    /// <summary>Set by the scene object before any hook runs.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public override string Name
    {
        get => Object?.Name ?? "";
        set => Object.Name = value;
    }

    /// <summary>Whether the object is active in the hierarchy and the component is enabled.</summary>
    public virtual bool IsRunning => Object.ActiveInTree && !IsDestroyed;

    public T? Get<T>() where T : class => Object.Get<T>();
}
