namespace Ironvale.Game.UI;

/// <summary>The subject and position of a tooltip.</summary>
public class TooltipData
{
    public TooltipData(string? id)
    {
        if (Str.IsEmpty(id))
            throw new ArgumentException("'id' cannot be null or empty.", nameof(id));
        this.id = id!;
    }

    /// <summary>Opening a tooltip again with the same id closes it.</summary>
    public string id { get; }

    /// <summary>In screen pixels; null uses the position of the pointer or the focused control.</summary>
    public Vector3? position { get; set; }

    /// <summary>Opens below the position if there is space, so that what is above stays visible.</summary>
    public bool prefersBelow { get; init; }
}
