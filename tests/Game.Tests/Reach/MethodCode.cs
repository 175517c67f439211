using System.Reflection;
using System.Reflection.Emit;

namespace Ironvale.Game.Tests;

/// <summary>Reads compiled method bodies.</summary>
internal static class MethodCode
{
    /// <summary>Finds all members that a type itself declares.</summary>
    public const BindingFlags DECLARED = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<short, OpCode> s_Codes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!)
        .ToDictionary(code => code.Value);

    /// <summary>The types, methods and fields that a method body names, each with the offset of its instruction. Constants leave no trace.</summary>
    public static IEnumerable<(int Offset, MemberInfo Member)> GetMembers(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } body)
            yield break;
        Type[] typeArguments = method.DeclaringType!.GetGenericArguments();
        Type[] arguments = method.IsGenericMethod ? method.GetGenericArguments() : [];
        foreach ((int offset, int token) in GetTokens(body))
            yield return (offset, method.Module.ResolveMember(token, typeArguments, arguments)!);
    }

    private static IEnumerable<(int Offset, int Token)> GetTokens(byte[] body)
    {
        for (int at = 0; at < body.Length;)
        {
            int start = at;
            OpCode code = s_Codes[body[at] == 0xFE ? (short)(0xFE00 | body[at + 1]) : body[at]];
            at += code.Size;
            if (code.OperandType is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok or OperandType.InlineType)
                yield return (start, BitConverter.ToInt32(body, at));
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
                _ => 4,
            };
        }
    }
}
