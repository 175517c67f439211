namespace Ironvale.Game.Core;

/// <summary>Arrays of another size.</summary>
public static partial class Util
{
    /// <summary>The same array when it has the size already.</summary>
    public static T?[] ReSizeArray<T>(T?[] array, int size)
    {
        if (array.Length == size)
            return array;
        var resized = new T?[size];
        Array.Copy(array, resized, Math.Min(size, array.Length));
        return resized;
    }
}
