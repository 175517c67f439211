namespace Ironvale.Game.UI;

/// <summary>What a tooltip explains, and where.</summary>
public class TooltipData
{
    public TooltipData(string? id) =>
        this.id = Str.IsEmpty(id) ? throw new ArgumentException("'id' cannot be null or empty.", nameof(id)) : id!;

    /// <summary>Opening a tooltip once more with the same id closes it.</summary>
    public string id { get; }

    /// <summary>In pixels of the screen; none takes the pointer's place.</summary>
    public Vector3? position { get; set; }
}
