namespace Ironvale.Engine;

/// <summary>Knows how much room its object wants from the layout above it, in canvas units.</summary>
public interface ILayoutSize
{
    /// <summary>It never gets less.</summary>
    float Least(Axis axis);

    /// <summary>It gets this when there is enough.</summary>
    float Preferred(Axis axis);

    /// <summary>Its share of what is left over; 0 takes none.</summary>
    float Flexible(Axis axis);
}
