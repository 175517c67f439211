namespace Ironvale.Game.Core;

/// <summary>Array resizing.</summary>
public static partial class Util
{
    /// <summary>Returns the same array if it already has that size.</summary>
    public static T?[] ReSizeArray<T>(T?[] array, int size)
    {
        if (array.Length == size)
            return array;
        var resized = new T?[size];
        Array.Copy(array, resized, Math.Min(size, array.Length));
        return resized;
    }
}
