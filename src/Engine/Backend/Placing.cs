namespace Ironvale.Engine;

/// <summary>How corners find their place in the world.</summary>
internal enum Placing
{
    /// <summary>They are there already.</summary>
    Loose,

    /// <summary>Each by the joint that carries it, see <see cref="MeshPool"/>.</summary>
    Pooled,

    /// <summary>As <see cref="Pooled"/>; things have more values of their own than the first.</summary>
    PooledOwn,
}
