namespace Ironvale.Engine;

/// <summary>How corners find their place in the world.</summary>
internal enum VertexMode
{
    /// <summary>They are there already.</summary>
    World,

    /// <summary>Each by the joint that carries it, see <see cref="MeshPool"/>.</summary>
    Pooled,

    /// <summary>As <see cref="Pooled"/>; things have more values of their own than the first.</summary>
    PooledOwn,
}
