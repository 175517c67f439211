namespace Ironvale.Rules;

/// <summary>The stored tuning values of one ability or spell at one level, as parallel lists of names and cells.</summary>
[Sheet("AbilityTunables", "SpellTunables")]
public sealed class TuningData
{
    public string FullName = "";
    public string[] Columns = [];
    public string[] Cells = [];
}
