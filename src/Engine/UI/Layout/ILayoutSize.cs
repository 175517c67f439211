namespace Ironvale.Engine;

/// <summary>Reports how much space its object needs from the parent layout, in canvas units.</summary>
public interface ILayoutSize
{
    /// <summary>The minimum size.</summary>
    float Minimum(Axis axis);

    /// <summary>The size it gets if there is enough space.</summary>
    float Preferred(Axis axis);

    /// <summary>Its weight in distributing leftover space; 0 for a fixed size.</summary>
    float Flexible(Axis axis);
}
