namespace Ironvale.Rules;

/// <summary>The name of a sound group.</summary>
public sealed class SoundAttribute : ReferenceAttribute;
