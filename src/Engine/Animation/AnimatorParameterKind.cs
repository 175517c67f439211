namespace Ironvale.Engine;

public enum AnimatorParameterKind
{
    /// <summary>Stays set until a transition consumes it.</summary>
    Trigger,
    Bool,
    Int,
    Float,
}
