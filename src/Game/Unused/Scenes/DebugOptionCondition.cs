namespace Ironvale.Game;

/// <summary>Holds while a developer switch is on.</summary>
/// <remarks>Unused: no sequence has this condition.</remarks>
public sealed class DebugOptionCondition : ActCondition
{
    public string m_OptionName = "";

    private DebugOption? m_Option;

    public override bool Evaluate(ActParams parameters) => m_Option?.IsSet() == true;

    public override string ToString() => $"DebugOptionCondition({m_OptionName})";

    protected override void OnInitialize(ActParams parameters) =>
        m_Option = DebugOption.AllOptions().FirstOrDefault(option => option.Name == m_OptionName);
}
