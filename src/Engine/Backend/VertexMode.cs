namespace Ironvale.Engine;

/// <summary>How the vertex shader transforms vertices to world space.</summary>
internal enum VertexMode
{
    /// <summary>The vertices are already in world space.</summary>
    World,

    /// <summary>Like <see cref="World"/>, for sprites that may lie askew on the screen.</summary>
    Tilted,

    /// <summary>Each vertex is transformed by its joint, see <see cref="MeshPool"/>.</summary>
    Pooled,

    /// <summary>Like <see cref="Pooled"/>, with more than one per-instance value.</summary>
    PooledOwn,

    /// <summary>Like <see cref="Pooled"/>, where nothing that moves throws a shadow.</summary>
    Quiet,

    /// <summary>Like <see cref="PooledOwn"/>, where nothing that moves throws a shadow.</summary>
    QuietOwn,

    /// <summary>Like <see cref="Pooled"/>, with the holes of <see cref="Cutaways"/>.</summary>
    CutAway,

    /// <summary>Like <see cref="PooledOwn"/>, with the holes of <see cref="Cutaways"/>.</summary>
    CutAwayOwn,

    /// <summary>Like <see cref="CutAway"/>, but only what is left in the holes.</summary>
    Ghost,

    /// <summary>Like <see cref="CutAwayOwn"/>, but only what is left in the holes.</summary>
    GhostOwn,

    /// <summary>Like <see cref="Pooled"/>, in the variant for <see cref="Shader.HasFigures">figures</see>.</summary>
    Figure,

    /// <summary>Like <see cref="PooledOwn"/>, in the variant for figures.</summary>
    FigureOwn,
}
