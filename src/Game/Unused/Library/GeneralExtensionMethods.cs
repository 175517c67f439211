namespace Ironvale.Game;

/// <summary>Tests for values of any type.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public static class GeneralExtensionMethods
{
    public static bool IsNumber(this object? value) =>
        value is sbyte or byte or short or ushort or int or uint or long or ulong or float or double or decimal;
}
