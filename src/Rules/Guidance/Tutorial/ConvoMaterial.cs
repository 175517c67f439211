namespace Ironvale.Rules;

/// <summary>How a speaker is drawn: normally, or with static interference.</summary>
public enum ConvoMaterial
{
    None,
    Static,
}
