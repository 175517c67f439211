namespace Ironvale.Rules;

/// <summary>The numbers of one ability or spell at one level, as they are stored: names and cells side by side.</summary>
[Sheet("AbilityTunables", "SpellTunables")]
public sealed class TuningData
{
    public string FullName = "";
    public string[] Columns = [];
    public string[] Cells = [];
}
