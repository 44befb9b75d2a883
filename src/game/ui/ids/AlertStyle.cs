/*
 * Two forms of an alert; an unset field is Modal.
 */
namespace Cindervale;

public enum AlertStyle : byte
{
    Modal = 0,
    Corner = 1,
}
