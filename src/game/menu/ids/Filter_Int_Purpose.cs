/*
 * Tells whether a Filter_Int sets the rows or columns of the grid.
 */
namespace Cindervale;

public enum Filter_Int_Purpose : byte
{
    Layout_Grid_Rows = 0,
    Layout_Grid_Columns = 1,
}
